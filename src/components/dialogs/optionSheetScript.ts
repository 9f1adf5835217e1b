// A door of its own: the bundler gives no separate script to a file that other screens import directly.
export { default } from './OptionSheet.vue'

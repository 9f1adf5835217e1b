// For `lazyOptionSheet.ts` alone: the bundler makes no separate script of a file that other screens import directly.
export { default } from './OptionSheet.vue'

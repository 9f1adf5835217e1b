import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import { rooms } from './build/rooms.js'

const client = {
  regex: '(^|/)http(/index)?$',
  importNames: ['$api'],
  message: 'Requests leave from src/api: give this one a function there.',
}
const kitNotices = {
  regex: '^vant($|/)',
  importNamePattern: '^(show|close)\\w*(Toast|Dialog|Notify)$',
  message: 'Take toasts and dialogs from @/shell/notice.',
}
const restricted = (...patterns) => ({ 'no-restricted-imports': ['error', { patterns }] })

export default ts.config(
  { ignores: ['dist', '.cache', 'node_modules', 'test-results'] },
  ts.configs.recommended,
  vue.configs['flat/essential'],
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: ts.parser } } },
  {
    plugins: { house: { rules: { rooms } } },
    rules: {
      'house/rooms': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/no-v-html': 'error',
      'vue/v-bind-style': ['error', 'shorthand', { sameNameShorthand: 'always' }],
      // Components edit the records that they are given in place; only a property as a whole must not be replaced.
      'vue/no-mutating-props': ['error', { shallowOnly: true }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
    },
  },
  {
    files: ['{src,stories}/**/*.{ts,vue}'],
    languageOptions: {
      parserOptions: {
        project: ['tsconfig.json', 'tsconfig.node.json'],
        tsconfigRootDir: import.meta.dirname,
        extraFileExtensions: ['.vue'],
      },
    },
    rules: { '@typescript-eslint/no-floating-promises': 'error' },
  },
  { files: ['src/**/*.{ts,vue}'], ignores: ['**/*.test.ts'], rules: restricted(client, kitNotices) },
  { files: ['src/api/**/*.ts'], rules: restricted(kitNotices) },
  { files: ['src/shell/notice/*.ts'], rules: restricted(client) },
)

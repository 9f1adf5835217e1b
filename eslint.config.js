import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import { rooms } from './build/rooms.js'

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
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
    },
  },
)

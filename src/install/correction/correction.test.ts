import { expect, it } from 'vitest'
import type { CheckDetail } from '@/api/install/orderRecord'
import { correctionFault } from './checks'

it.each<[string | undefined, string, CheckDetail]>([
  ['请填写[项目]', '7', {}],
  ['请填写[项目]', '13', {}],
  [undefined, '8', {}],
  ['请填写[项目]', '9', { remark: 'x' }],
  [undefined, '11', { exceptionDesc: '否' }],
  ['请填写[项目]', '12', {}],
  ['请选择[项目]检测情况', '6', {}],
])('%s (check %s)', (text, checkTypeCode, checkDetailJson) =>
  expect(correctionFault({ checkTypeCode, checkTypeDesc: '项目', checkDetailJson })).toBe(text),
)

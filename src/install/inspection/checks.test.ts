import { describe, expect, it } from 'vitest'
import type { CheckDetail } from '@/api/install/orderRecord'
import { checkFault, closeChecks, openChecks, restart, type OpenCheck } from './checks'

const check = (code: string, checkDetailJson: CheckDetail, photos = 0): OpenCheck => ({
  checkTypeCode: code,
  checkTypeDesc: '车身检测',
  checkDetailJson,
  resultResouceInfo: Array(photos).fill({ url: 'a.jpg' }),
})

describe('what is missing', () => {
  const faulty = { exceptionCode: '2', parts: [1], remark: '划痕' }
  it.each<[string | undefined, OpenCheck]>([
    ['请选择[车身检测]检测情况', check('1', {})],
    [undefined, check('1', { exceptionCode: '1' })],
    ['请填写[车身检测]备注', check('1', { exceptionCode: '3' })],
    ['请选择[车身检测]异常部件', check('1', { ...faulty, parts: [], remark: '' })],
    ['请填写[车身检测]备注', check('1', { ...faulty, remark: '' })],
    ['请上传[车身检测]异常照片', check('1', faulty)],
    [undefined, check('1', faulty, 1)],
    ['请填写[车身检测]备注', check('7', {})],
    ['请选择车辆等级', check('13', {})],
    [undefined, check('14', {})],
    [undefined, check('14', { remark: '1234567890.25' })],
    ['车身检测最多可输入10位整数', check('14', { remark: '12345678901' })],
    ['请选择检测情况', { ...check('1', {}), checkTypeDesc: null }],
  ])('%s', (text, given) => expect(checkFault(given)).toBe(text))
})

it('keeps results as text, with the parts named by the place of their area, or by its code behind the six', () => {
  const checks = openChecks(null)
  expect(checks.map(({ checkTypeCode }) => checkTypeCode).join()).toBe('1,2,3,4,5,6,7,13,14')
  checks.push(...checks.splice(1, 1))
  for (const place of [0, 2, 8]) {
    restart(checks[place]!, '2')
    checks[place]!.checkDetailJson.parts!.push(3, 1)
  }
  const stored = closeChecks(checks)
  const names = openChecks(stored).map(({ checkDetailJson }) => checkDetailJson.partsString)
  expect(names.filter(Boolean)).toEqual(['左后视镜,中网', '翼子板支架,防撞梁', '翼子板,保险杠'])
  expect(typeof stored[0]!.checkDetailJson).toBe('string')
})

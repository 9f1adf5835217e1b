import { expect, test } from 'vitest'
import type { FeeLine, OrderFiler } from '@/api/vehicle/result'
import { firstFailure } from '@/shell/screen/checks'
import { filerChecks } from './filing/filers'
import { lineChecks, noCeiling } from './fund/useReserveFund'
import { originalOf, proCityOf } from './papers/originals'
import { useSubjects } from './subjects'

const filer: OrderFiler = {
  recordHolderType: 2,
  recordHolder: '刘静',
  recordHolderPhone: '19900000000',
  recordBusinessLicenseNo: 'L1',
  recordCompletionTime: '2026-12-26T15:00:00',
  hasRecordTimeLimit: 1,
  recordExpiredTime: '2026-12-26T00:00:00.000Z',
}

test.each<[OrderFiler, string | undefined, boolean?]>([
  [{}, undefined],
  [{ recordHolderType: 0 }, '请选择备案人性质'],
  [{ recordHolderType: 0, recordHolder: '', recordHolderPhone: '' }, undefined, true],
  [{ recordHolder: '', recordHolderPhone: '' }, '备案人姓名不能为空'],
  [{ recordHolderPhone: null }, '请填写备案人手机号'],
  [{ recordHolderPhone: '12900000000' }, '请填写正确的手机号'],
  [{ recordBusinessLicenseNo: '' }, '请填写备案营业执照编号', true],
  [{ recordCompletionTime: null }, '请选择备案完成时间'],
  [{ hasRecordTimeLimit: null }, '请选择备案是否有期限'],
  [{ recordExpiredTime: '' }, '请选择备案到期时间'],
  [{ recordExpiredTime: '2026-12-25T23:00:00' }, '备案到期时间不能早于备案完成时间'],
  [{ recordExpiredTime: '', hasRecordTimeLimit: 0 }, undefined],
])('a filing person with %j: %s', async (change, wrong, isCompany = false) => {
  expect(await firstFailure(filerChecks({ ...filer, ...change }, isCompany))).toBe(wrong)
})

test.each<[FeeLine, string | undefined]>([
  [{ fee: '12.00' }, undefined],
  [{ fee: '12.01' }, '打印费用金额不允许超过12'],
  [{ fee: '0.00' }, '请正确填写费用金额'],
  [{ fee: '' }, '请填写费用金额'],
  [{ limitFee: 0 }, noCeiling],
  [{ feeReason: null }, '请选择费用原因'],
  [{ feePurpose: null, feeReason: null }, '请选择费用用途'],
])('a fee line with %j: %s', async (change, wrong) => {
  const line = { feePurpose: '1', feeReason: '12', feeReasonName: '打印', limitFee: 12, ...change }
  expect(await firstFailure(lineChecks(line))).toBe(wrong)
})

// The first subject is a mortgage.
test.each([
  { stored: [null], isPartial: false, needsMortgagee: true, posted: [1] },
  { stored: [null, null], isPartial: false, needsMortgagee: true, posted: [1, 1] },
  { stored: [1, 2], isPartial: true, needsMortgagee: true, posted: [1, 2] },
  { stored: [null, 1], isPartial: true, needsMortgagee: false, posted: [2, 1] },
  { stored: [2, 2], isPartial: true, needsMortgagee: false, posted: [2, 2] },
  { stored: [1, 2, 2], isPartial: false, needsMortgagee: false, posted: [1, 1, 1] },
])('subjects stored as $stored', ({ stored, isPartial, needsMortgagee, posted }) => {
  const list = stored.map((serviceResult, place) => ({
    serviceResult,
    subjectCode: place ? 'other' : config.SUBJECTCODE_CLDY,
  }))
  const subjects = useSubjects({ recordSubjectDetails: list })
  expect([subjects.isPartial, subjects.needsMortgagee()]).toEqual([isPartial, needsMortgagee])
  subjects.complete()
  expect(list.map(({ serviceResult }) => serviceResult)).toEqual(posted)
})

test('an original is offered also when its details are broken', () => {
  for (const extendData of ['{', 'null', null])
    expect(originalOf({ id: 'O1', guNumber: 'YJ-1', extendData })).toMatchObject({
      label: 'YJ-1',
      scriptId: 'O1',
    })
  expect(proCityOf({ proName: '上海市', cityName: '上海市' })).toBe('上海市')
})

import { beforeEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { getFiling, getRecordHandlePlace } from '@/api/vehicle/filing'
import { openRecord } from '../record'
import { useFiling } from './useFiling'

vi.mock('@/api/vehicle/filing', async (original) => ({
  ...(await original<object>()),
  getRecordHandlePlace: vi.fn(),
  getFiling: vi.fn(),
}))

beforeEach(() => {
  const handlePlaces = [{ name: '车管所', value: '1' }]
  vi.mocked(getRecordHandlePlace).mockResolvedValue({ succeeded: true, data: { handlePlaces } })
  vi.mocked(getFiling).mockResolvedValue({
    recordEnabled: true,
    recordObject: 1,
    funderRecorders: [{ id: 7 }],
  })
})

it('replaces the persons by those of the policy, unless the user works on them meanwhile', async () => {
  const record = openRecord({
    workOrderRecordInfo: { handlingMethodName: '车管所' },
    funderRecordInfo: { funderRecorders: [{ recordHolder: '刘静' }] },
  })
  const { filers, getPolicyRecordInfo } = useFiling('CW-1', reactive(record), true, false)
  const reading = getPolicyRecordInfo()
  filers()[0]!.recordBusinessLicenseNo = 'L1'
  await reading
  expect(filers()).toEqual([{ recordHolder: '刘静', recordBusinessLicenseNo: 'L1' }])
  await getPolicyRecordInfo()
  expect(filers()).toMatchObject([{ recordId: 7, isSync: true }])
})

it('keeps what the user has corrected of a known person until the policy changes or its method is chosen anew', async () => {
  const record = openRecord({ workOrderRecordInfo: { handlingMethodName: '车管所' }, funderRecordInfo: {} })
  const { filers, getPolicyRecordInfo, renew, settled } = useFiling('CW-1', reactive(record), true, false)
  await getPolicyRecordInfo()
  filers()[0]!.recordBusinessLicenseNo = 'L1'
  await getPolicyRecordInfo()
  expect(filers()).toMatchObject([{ recordId: 7, recordBusinessLicenseNo: 'L1' }])
  const funderRecorders = [{ id: 7, recordBusinessLicenseNo: 'L2' }]
  vi.mocked(getFiling).mockResolvedValue({ recordEnabled: true, recordObject: 1, funderRecorders })
  await getPolicyRecordInfo()
  expect(filers()).toMatchObject([{ recordId: 7, recordBusinessLicenseNo: 'L2' }])
  renew()
  await settled()
  expect(filers()).toMatchObject([{ recordId: 7, recordBusinessLicenseNo: 'L2' }])
})

it.each([
  ['stays beside those of the policy', 1, [{ id: 7 }], [7, 0]],
  ['stays only once', 1, [{ id: 7 }, { id: 8, recordHolder: '刘静' }], [7, 8]],
  ['gives way to a company', 2, [{ id: 7 }], [7]],
])('a person whom the user has added and saved %s', async (_, recordObject, funderRecorders, left) => {
  vi.mocked(getFiling).mockResolvedValue({ recordEnabled: true, recordObject, funderRecorders })
  const saved = [{ recordId: 7 }, { recordId: 0, recordHolder: '刘静' }, { recordId: 0, recordHolder: '' }]
  const record = openRecord({
    workOrderRecordInfo: { handlingMethodName: '车管所' },
    funderRecordInfo: { funderRecorders: saved },
  })
  const { filers, getPolicyRecordInfo } = useFiling('CW-1', reactive(record), true, false)
  await getPolicyRecordInfo()
  expect(filers().map(({ recordId }) => recordId)).toEqual(left)
})

it.each([
  ['a blank person gives way to those of the policy', { recordHolder: '' }, { recordId: 7 }],
  ['a person of whom only the name is entered stays', { recordHolder: '刘静' }, { recordHolder: '刘静' }],
])('while a form is sent, %s', async (_, filer, sent) => {
  const record = openRecord({
    workOrderRecordInfo: { handlingMethodName: '车管所' },
    funderRecordInfo: { funderRecorders: [filer] },
  })
  const { filers, getPolicyRecordInfo, settled } = useFiling('CW-1', reactive(record), true, false)
  void getPolicyRecordInfo()
  await settled()
  expect(filers()).toMatchObject([sent])
})

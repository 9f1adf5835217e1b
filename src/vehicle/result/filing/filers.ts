import { FilerType, type Filer } from '@/api/vehicle/filing'
import type { OrderFiler } from '@/api/vehicle/result'
import type { Check } from '@/shell/screen/checks'
import { dayOf, isAnswered } from '../record'

/** Flags without a use in this form. The servers get them with every person. */
const closedSheets = {
  showRecordType: false,
  showUser: false,
  showTel: false,
  showDateComplet: false,
  showDateExpired: false,
}

export const nobody = { recordHolderId: '', recordHolder: '', recordHolderPhone: '' }

export const blankFiler = (workOrderId: string): OrderFiler => ({
  workOrderId,
  recordId: 0,
  recordHolderType: 0,
  ...nobody,
  recordBusinessLicenseNo: '',
  recordCompletionTime: '',
  recordExpiredTime: '',
  hasRecordTimeLimit: null,
  isDefault: 0,
  isSync: false,
  ...closedSheets,
})

export const knownFiler = (workOrderId: string, filer: Filer): OrderFiler => ({
  ...filer,
  workOrderId,
  recordId: filer.id,
  isSync: true,
  ...closedSheets,
  hasRecordTimeLimit: filer.hasRecordTimeLimit ? 1 : 0,
  isDefault: filer.isDefault ? 1 : 0,
})

export function filerChecks(filer: OrderFiler, isCompany: boolean): Check[] {
  const { recordHolderType: type, recordHolderPhone: phone, hasRecordTimeLimit } = filer
  const [completed, expired] = [filer.recordCompletionTime ?? '', filer.recordExpiredTime ?? '']
  const isPerson = () => !isCompany && (type === FilerType.own || type === FilerType.outside)
  const expires = () => hasRecordTimeLimit === 1
  return [
    { when: () => !isCompany, fails: () => !type, text: '请选择备案人性质' },
    { when: isPerson, fails: () => !filer.recordHolder, text: '备案人姓名不能为空' },
    { when: isPerson, fails: () => !phone, text: '请填写备案人手机号' },
    { when: isPerson, fails: () => !/^1[3-9]\d{9}$/.test(phone!), text: '请填写正确的手机号' },
    { fails: () => !filer.recordBusinessLicenseNo, text: '请填写备案营业执照编号' },
    { fails: () => !completed, text: '请选择备案完成时间' },
    { fails: () => !isAnswered(hasRecordTimeLimit), text: '请选择备案是否有期限' },
    { when: expires, fails: () => !expired, text: '请选择备案到期时间' },
    {
      when: expires,
      fails: () => dayOf(expired) < dayOf(completed),
      text: '备案到期时间不能早于备案完成时间',
    },
  ]
}

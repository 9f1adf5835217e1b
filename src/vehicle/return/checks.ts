import type { ReturnEntries } from '@/api/vehicle/documents'
import { isPhone } from '@/order/patterns'
import type { Check } from '@/shell/screen/checks'
import { hasReturnee } from '../take/handover'

/** Takes out what the number of a parcel can't hold. */
export const lettersAndDigits = (text: string) => text.replace(/[^A-Za-z0-9]/g, '')

/** The documents are sent, and not handed over on site. */
export const hasParcel = ({ actualReturnMethod }: ReturnEntries) =>
  hasReturnee({ returnMethod: actualReturnMethod })

export function returnChecks(entries: ReturnEntries): Check[] {
  const { actualReturnDetail, returnTime } = entries
  const { expressCompany, operTel, expressNumber, monthlySettleNo, fileDetail } = actualReturnDetail
  const ofParcel: Check[] = [
    { fails: () => !expressCompany, text: '请选择快递公司' },
    { fails: () => !operTel, text: '请填写收/寄件人电话' },
    { fails: () => !isPhone(operTel!), text: '请正确填写收/寄件人电话' },
    { fails: () => !expressNumber, text: '请填写快递单号' },
    { fails: () => lettersAndDigits(expressNumber!) !== expressNumber, text: '请正确填写快递单号' },
    { fails: () => monthlySettleNo !== 0 && monthlySettleNo !== 1, text: '请选择是否使用月结单号' },
  ]
  return [
    ...(hasParcel(entries) ? ofParcel : []),
    { fails: () => !returnTime, text: '请选择资料归还时间' },
    { fails: () => !fileDetail, text: '请填写资料明细' },
  ]
}

import { ReceiveMethod, ReturnMethod, type Returnee } from '@/api/vehicle/orders'
import type { DeliveryReturnSettings, VhsFileInfo } from '@/api/vehicle/take'
import { codeText, fromWire, toWire, type CodeTable } from '@/shell/display'
import { atField, firstFailure, type Check } from '@/shell/screen/checks'
import { dataReceiveMethod, dataReturnMethod } from '../codes'

/** The hand-over record with the parts that the forms write into. */
type Handover = VhsFileInfo & {
  orderInfo: NonNullable<VhsFileInfo['orderInfo']>
  returnInfo: Returnee
}

export function asHandover(record: VhsFileInfo): Handover {
  record.orderInfo ??= {}
  record.returnInfo ??= {}
  return record as Handover
}

const { post, onSite, headquarters } = ReturnMethod
const choices = (table: CodeTable, codes: number[]) =>
  codes.map((value) => ({ value, text: codeText(table, value) }))

export const receiveMethodList = choices(dataReceiveMethod, [ReceiveMethod.meeting, ReceiveMethod.post])
export const returnMethodList = choices(dataReturnMethod, [onSite, post, headquarters])

/** The codes in the servers' settings that differ from ours. */
const translateMap: Record<number, number | undefined> = { 3: post, 4: headquarters }

/** The methods of a list that `gatewayCodes` allows, in the list's order. */
export function allowed(methods: typeof receiveMethodList, gatewayCodes?: string | null) {
  const codes = (gatewayCodes ?? '').split(',').map((code) => translateMap[parseInt(code)] ?? parseInt(code))
  return methods.filter(({ value }) => codes.includes(value))
}

/** A method may be stored as text. */
export const methodOf = (stored?: number | string | null) => parseInt(String(stored)) || null

/** The documents are sent to somebody. */
export const hasReturnee = ({ returnMethod }: Pick<VhsFileInfo, 'returnMethod'>) =>
  methodOf(returnMethod) === post || methodOf(returnMethod) === headquarters

export const clearReturnInfo = ({ returnInfo }: Handover) => {
  returnInfo.returnName = null
  returnInfo.returnTel = null
  returnInfo.returnAddress = null
  returnInfo.returnProCode = null
  returnInfo.returnProName = null
  returnInfo.returnCityCode = null
  returnInfo.returnCityName = null
  returnInfo.returnAreaCode = null
  returnInfo.returnAreaName = null
}

/** Whom the settings name for a return method; an empty contact counts as nobody. */
export function returneeOf(settings: DeliveryReturnSettings, method: number | null): Returnee | undefined {
  const { returneeInfo: usual, qnHeadquarterInfo: office } = settings
  const contact = method === post ? usual : method === headquarters ? office : undefined
  if (!contact || !Object.values(contact).some(Boolean)) return undefined
  return {
    returnName: method === post ? usual?.name : office?.linkman,
    returnTel: contact.mobile,
    returnProCode: contact.provinceCode,
    returnProName: contact.provinceName,
    returnCityCode: contact.cityCode,
    returnCityName: contact.cityName,
    returnAreaCode: null,
    returnAreaName: null,
    returnAddress: contact.address,
  }
}

export const returnAddressOf = ({ returnProName, returnCityName, returnAreaName, returnAddress }: Returnee) =>
  [returnProName, returnCityName, returnAreaName, returnAddress].join('')

const returneeChecks = (returnee: Returnee): Check[] =>
  atField('return', [
    { fails: () => !returnee.returnName, text: '请填写归还人' },
    { fails: () => !returnee.returnTel, text: '请填写归还人电话' },
    { fails: () => !returnee.returnProCode || !returnee.returnCityCode, text: '请选择归还省市区' },
    { fails: () => !returnee.returnAddress, text: '请填写详细地址' },
  ])

/** What is missing of the returnee. If something is, his fields are unlocked: nobody could complete them otherwise. */
export async function findReturneeFault(returnee: Returnee, locks: { returnee: boolean }) {
  const incomplete = await firstFailure(returneeChecks(returnee))
  if (incomplete) locks.returnee = false
  return incomplete
}

/** Takes the returnee out when the documents are given back on site. */
export function forSending(record: Handover): Handover {
  if (methodOf(record.returnMethod) === onSite) clearReturnInfo(record)
  return record
}

const hour = 3_600_000

/** The times to choose from for an errand: from the next full hour to 23:00 on the seventh day after today. */
export const timeWindow = (now = Date.now()) => ({
  min: new Date((Math.floor(now / hour) + 1) * hour),
  max: fromWire(`${toWire(new Date(now + 7 * 24 * hour), 'day')}T23:00`),
})

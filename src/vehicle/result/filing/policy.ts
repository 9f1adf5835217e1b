import { getFiling, getRecordHandlePlace, type Filer } from '@/api/vehicle/filing'
import type { FunderRecord, ServiceRecord } from '@/api/vehicle/result'
import { codeText } from '@/shell/display'
import { filingObject } from '../../codes'

export type Policy =
  | { refusal: string; /** The handling method must be chosen again. */ wrongMethod?: true }
  | { fields: FunderRecord; filers: Filer[] }

const unread = '备案政策获取失败，请稍后再试'
const wrongMethod = (refusal: string): Policy => ({ refusal, wrongMethod: true })

/** Reads for the order's place and handling method whether its funder can be filed there, and by whom. */
export async function readPolicy(record: ServiceRecord): Promise<Policy> {
  const areaCode = record.funderRecordInfo?.areaCode
  const method = record.workOrderRecordInfo?.handlingMethodName

  const places = await getRecordHandlePlace({ areaCode, mortgageName: record.recordBasicInfo?.mortgagee })
  if (!places?.succeeded) return { refusal: places?.message || unread }
  const { handlePlaces, belongId, funderId } = places.data ?? {}
  const place = handlePlaces?.find(({ name }) => name === method)
  if (!place) return wrongMethod(`备案政策没有当前办理方式，请前往${config.BRAND_VELLORA}维护后重新选择！`)

  const handlePlaceCode = place.value
  const filing = await getFiling({ belongId, areaCode, handlePlaceCode, funderId })
  if (filing?.error) return { refusal: filing.message || unread }
  if (!filing?.recordEnabled)
    return wrongMethod(`备案政策中公司无法备案，请前往${config.BRAND_VELLORA}修改政策`)
  const { recordObject, regionId, funderRecordId, funderRecorders } = filing
  if (!recordObject) return wrongMethod('备案对象为空，请先修改备案政策中的备案对象')

  const recordObjectName = codeText(filingObject, recordObject)
  return {
    fields: { belongId, funderId, handlePlaceCode, regionId, funderRecordId, recordObject, recordObjectName },
    filers: funderRecorders ?? [],
  }
}

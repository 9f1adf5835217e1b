import { $api } from '@/shell/http'
import { session } from '@/shell/session'
import type { Role } from '../operators'
import { Provider } from '../providers'
import type { ResourceItem } from '../resource'
import type { Filer } from './filing'
import type { CarInfo, Original, Place, ReserveFund, ResultInfo, Sparse, StockFile } from './orders'

export { getServiceRecord } from './firstRequests'

/** The `type` of a posted result. A correction has a number of its own, which the screen's address brings. */
export const PostType = { save: 0, submit: 1 } as const

/** The `serviceResult` of a subject. */
export const SubjectResult = { done: 1, open: 2 } as const

/** Who did the work. */
export type ServiceInfo = Sparse<{
  /** The person's login name. */
  serviceCode: string
  serviceName: string
  serviceId: string
  /** The team: 0 our own. ("privoder" is the servers' spelling.) */
  privoder: number
  remark: string
}>

export type Subject = Sparse<{ subjectCode: string; subjectName: string; serviceResult: number }>

/** A filing person as an order keeps him. Two flags of the policy are numbers here: 1 yes, 0 no. */
export type OrderFiler = Omit<Filer, 'hasRecordTimeLimit' | 'isDefault'> &
  Sparse<{
    workOrderId: string
    /** The person's `id` in the policy; 0 for somebody whom the user has added */
    recordId: string | number
    hasRecordTimeLimit: number
    isDefault: number
    /** True: the person came from the policy. */
    isSync: boolean
    sortOrder: number
  }>

/** Where the errand was done, and who is on file there. */
export type FunderRecord = Place &
  Sparse<{
    belongId: string
    funderId: string
    handlePlaceCode: string | number
    regionId: string | number
    funderRecordId: string | number
    /** A `FilingObject` */
    recordObject: number
    recordObjectName: string
    funderRecorders: OrderFiler[]
  }>

export type FeeLine = ReserveFund & Sparse<{ limitFee: number; showPurpose: boolean; showReason: boolean }>

export interface FundApplication {
  /** 1 yes, 0 no */
  applyFee: number | null
  /** More lines may be added. */
  isMultiple: boolean
  reserveFundList: FeeLine[]
}

export type ChosenOriginal = Original & Sparse<{ label: string; value: string; scriptId: string }>

/** The result of an errand or a toll tag, as it is loaded and posted. */
export type ServiceRecord = Sparse<{
  type: number
  collectedTime: string
  returnState: number
  recordBasicInfo: CarInfo &
    Sparse<Record<'customerName' | 'customerId' | 'mortgagee' | 'mortgageeCode' | 'registerDate', string>>
  recordServiceInfo: ServiceInfo
  workOrderRecordInfo: ResultInfo &
    Sparse<Record<'actualMortgagorCode' | 'handlingMethodCode' | 'handlingTeamCode', string>>
  funderRecordInfo: FunderRecord
  /** In spite of its name a record, not JSON text. ("bussiness" is the servers' spelling.) */
  bussinessJson: Sparse<{
    isExtraOrder: number | string
    registerDate: string
    scriptInfo: ChosenOriginal
    applyFee: number
    reserveFundInfo: Sparse<FundApplication>
    installResult: number
    vhsEquipNo: string
  }>
  recordSubjectDetails: Subject[]
  recordResourceInfo: ResourceItem[]
  ruleTypeCode: string
  workResourceInfo: ResourceItem[]
  stockFiles: StockFile[]
  reserveFundInfo: FundApplication
}>

export const postServiceRecord = (record: ServiceRecord) =>
  $api.post<unknown>('CarAgentOrder/CarAgentOrderRecord', record)

export type TollTagResult = Pick<
  ServiceRecord,
  'type' | 'recordBasicInfo' | 'recordServiceInfo' | 'recordResourceInfo'
> &
  Sparse<{ workOrderId: string; actualHandleTime: string; installResult: number; vhsEquipNo: string }>

export const postTollTagResult = (result: TollTagResult) =>
  $api.post<unknown>('CarAgentOrder/ETCRecord', result)

export const ExamineType = { save: 2, submit: 3 } as const

/** Replaces all files of an order that the quality check has found fault with. */
export const postCorrection = (correction: {
  examineType: number
  workOrderId: string
  resourceInfo: ResourceItem[]
  modifyRemark?: string | null
}) => $api.post<unknown>('CarAgentOrder/ExamineChange', correction)

export const getVehicleRoles = () =>
  $api.get<Role[] | null>('Membership/GetUserRolesByProvider', {
    loginName: session.get('userName'),
    serviceProviderCode: Provider.general,
  })

export interface TeamUser {
  /** The display name. */
  userName: string
  loginName: string
  userCenterId: string
}

/** The members of the vehicle-affairs team whose names hold the text. */
export const findTeamUsers = async (userName: string) =>
  (await $api.get<TeamUser[] | null>('UserInfoManage/OutInterface/GetUserListByUserName', {
    userName,
    teamCode: '10030001',
  })) ?? []

export type CentreUser = Sparse<{ id: string; name: string; loginName: string; mobile: string }>

export const findCentreUsers = async (userName: string) =>
  (await $api.post<CentreUser[] | null>('UserInfoManage/UserInfo/GetUserInfoByUserCenter', {
    paging: { pageIndex: 1, pageSize: 100 },
    loginName: null,
    userName,
  })) ?? []

/** The list in a reply that wraps it as `data`. */
async function listIn<Row>(reply: Promise<Sparse<{ data: Row[] }> | null>): Promise<Row[]> {
  return (await reply)?.data ?? []
}

export interface Mortgagee {
  name: string
  code: string
}

export const findMortgagees = (mortgagee?: string) =>
  listIn<Mortgagee>($api.get(`${config.MRT_BASEURL}Ticket/GetMortgageeList`, { mortgagee }))

export type FeeReason = Sparse<{ feeReason: string; feeReasonName: string; limitFee: number }>

export type FeePurpose = Sparse<{
  feePurpose: string
  feePurposeName: string
  isMultiple: boolean
  feeInfos: FeeReason[]
}>

/** What may be advanced for such an errand, and up to how much. */
export const getFeePurposes = async (
  errand: Sparse<
    Record<'areaCode' | 'businessType' | 'funderName' | 'handleTeam' | 'handlePlaceCode', string>
  >,
) => (await $api.post<FeePurpose[] | null>('VehicleOrder/GetKvImprestFeesInfo', errand)) ?? []

/** `extendData` is JSON text with `MortgageeName` and `CategoryName`. */
export type ArchivedOriginal = Sparse<Record<'id' | 'guNumber' | 'locationAdd' | 'extendData', string>>

/** The originals that the archive has located in a province or city. */
export const findOriginals = (place: string) =>
  listIn<ArchivedOriginal>(
    $api.post(`${config.ARCHIVECLOUD}v1/originalDocument/paging/forKVOR`, {
      pageSize: 1000,
      pageIndex: 1,
      sort: [],
      filters: [],
      filter: { op: 'and', groups: [], rules: [{ field: 'locationAdd', op: 'cn', data: place }] },
    }),
  )

export const getStockFiles = (
  query: Record<'workOrderId' | 'personLoginName' | 'mortgageeId' | 'categoryNameOrGuNumber', string>,
  pageIndex: number,
) =>
  listIn<StockFile>(
    $api.post('CarAgentOrder/GetStockGoodList', { ...query, paging: { pageIndex, pageSize: 5 } }),
  )

// What a visitor records, and how it goes to the servers, in their spelling.
import { $api } from '@/shell/http'
import type { FeePart } from './fees'
import type { Fields, FinanceResource } from './orders'

/** Somebody who was called, or can be. Each list uses some of the fields. */
export type Contact = Fields<{
  /** 1: the borrower's own number. */
  isDefault: number
  AccessType: number
  RelationType: number
  ContactRemark: string
  ContactMethod: string
  ContactResult: number
  Contactinfo: string
  /** Stored with the entry, and always false. */
  showAccessType: boolean
  showContactResultOptions: boolean
}>

export type AddressAnswers = Fields<{
  AddressCondation: number
  FolkCustomRemark: string
  IsFindPerson: number
  /** Stored as one text, joined by "、"; a list while it is edited. */
  FindWho: string | string[]
  FindWhoRemark: string
  IsOtherAccess: number
  OtherAccessInfo: string
  AddressInfoTopCode: number
  AddressInfoChildCode: number
  Upholstery: string
  Returnfrequency: string
  Demolition: string
  UnitSize: string
  BusinessDirection: string
  ConfirmedPerson: string
  AddressInfoRemark: string
  IsUpdateAddr: number
  AddressInfo: string
  CustomerIsContact: number
  CustomerContactInfo: string
  LinkmanIsContact: number
  LinkmanContactInfo: string
  /** "是" or "否": whether the letter was delivered. */
  LINIsWhere: string
  /** To whom the letter was delivered, or why it was not. */
  LLN: string
  GateColor: string
  Renovation: string
  CustomerContactList: Contact[]
  LinkmanContactList: Contact[]
  AccessCommonList: Contact[]
  LinkmanContactCommonList: Contact[]
  AccessList: Contact[]
}>

export type CustomerAnswers = Fields<{
  IsCustomer: number
  CustomerUnitProperties: string
  CustomerRemark: string
  CustomerWorkingYears: string
  CustomerIncome: string
  CustomerDebt: string
  IsImmediateFamily: number
  ImmediateFamilyRemark: string
  ImmediateFamilyName: string
  ImmediateFamilyRelation: string
  ImmediateFamilyUnitProperties: string
  ImmediateFamilyWorkingYears: string
  ImmediateFamilyIncome: string
  ImmediateFamilyDebt: string
  CurrentMarriage: number
  MarriageRemark: string
  CustomerAccident: number
  CustomerAccidentList: number[]
  IsSiteTreatment: number
  CustomerCommitmentDate: string
  NoCommitmentDate: number
  IsSiteContact: number
  FirstPartyContactInfo: string
  CustomerConductInfo: string
  ConductInfoRemark: string
  AccidentRemark: string
  OverdueReason: string
  RepayName: string
  RepayTime: string
  RepayAmount: string
  RepayMethod: number
}>

export type CarAnswers = Fields<{
  IsFindCar: number
  CarUseInfo: string
  CarUseInfoRemark: string
  FindPlace: number | string
  OtherPlace: string
  ActualUserName: string
  ActualUserTel: string
}>

/** What somebody on site has said. */
export type Inquiry = Fields<{
  title: string
  placeholder: string
  inquiryPerson: string
  /** "1" asked, "0" another outcome */
  Ifinquiry: string
  Name: string
  Tel: string
  Remark: string
}>

export type BeforeLoanAnswers = Fields<{
  AccessDetail: string
  /** 2 high, 1 medium, 0 low */
  RiskLevel: number
}>

/** What `recordModule.recordJson` holds. */
export type VisitRecord = AddressAnswers &
  CustomerAnswers &
  CarAnswers &
  BeforeLoanAnswers &
  Fields<{
    /** The servers give these back apart, as `onSiteInquiryJson`. */
    onSiteInquiry: Inquiry[]
    Remark: string
    OffsetReason: string
    addressType: number
    accessTime: string
  }>

export type RecordRequest = {
  orderType: string
  workOrderId: string
  /** True hands the result in, false only saves it. */
  ifPass: boolean
  /** Corrects a result that has been handed in. */
  ifModify?: boolean
  /** Null leaves the stored record unchanged. */
  recordInfo: VisitRecord | null
  feeInfo: FeePart | null
  /** All files of the visit: the servers delete those that are left out. */
  resourceList: FinanceResource[]
} & Fields<{ customerId: string; appCode: string; subjectCode: string; tripMode: number; workStatus: number }>

/** The servers take the description as `remark`, and give it back as `Remark`. */
function spelledForSending({ Remark, ...answers }: VisitRecord) {
  return { ...answers, remark: Remark }
}

export const recordAfterLoan = ({ recordInfo, ...request }: RecordRequest) =>
  $api.post('FinanceOrder/Visit/RecordOrder', {
    ...request,
    recordInfo: recordInfo && spelledForSending(recordInfo),
  })

export const recordBeforeLoan = (request: RecordRequest) => $api.post('BeforeLoan/RecordOrder', request)

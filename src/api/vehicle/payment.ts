import { $api } from '@/shell/http'
import type { Sparse } from './orders'

interface Contract {
  workOrderId: string
  userName: string
  userTel: string
  needInvoice: boolean
}

/** What the customer pays a contract by. Status 0: not paid yet. */
export type ContractPayment = Sparse<{ qrOssUrl: string; payAblePrice: number | string; payStatus: number }>

export const createSignContract = (contract: Contract) =>
  $api.post<ContractPayment | null>('CarAgentOrder/CreateSignContract', contract)

export const isContractPaid = async (workOrderId: string) =>
  (await $api.get<ContractPayment | null>('CarAgentOrder/GetSignDetail', { workOrderId }))?.payStatus === 1

/** An amount that the customer pays by a code. */
export type Collection = Sparse<{
  /** 0: not paid yet */
  payItemStatus: number | boolean
  payAblePrice: number | string
  /** What has come in. */
  price: number | string
  /** The picture of the code. */
  paymentAddress: string
  feePurpose: string
  itemRemark: string
}>

export const getCollectMoneyList = (id: string) =>
  $api.get<Collection[] | null>('CarAgentOrder/GetCollectMoneyList', { id })

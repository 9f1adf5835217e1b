import { $api } from '@/shell/http'
import type { Sparse } from './orders'

interface Contract {
  workOrderId: string
  userName: string
  userTel: string
  needInvoice: boolean
}

/** The code by which the customer pays for a contract. `payStatus` 0: not paid yet, 1: paid. */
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
  /** The amount that was received. */
  price: number | string
  /** The address of the code's picture. */
  paymentAddress: string
  feePurpose: string
  itemRemark: string
}>

export const getCollectMoneyList = (id: string) =>
  $api.get<Collection[] | null>('CarAgentOrder/GetCollectMoneyList', { id })

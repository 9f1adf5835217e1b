import { $api } from '@/shell/http'
import type { DynamicFormData } from '../forms'
import type { ResourceItem } from '../resource'
import type { Subject } from '../subjects'
import type { ChargerOrder, GoodsExtra, GoodsInfo, OrderHead } from './orders'

/** The files and the published form's answers, which both kinds of new order carry. */
export interface Enclosures {
  ruleTypeCode?: string | null
  workResourceInfo?: ResourceItem[]
  dynamicFormData?: DynamicFormData | Record<string, never>
}

export interface NewInstallation
  extends OrderHead, Enclosures, Pick<GoodsInfo, 'seller' | 'goodsSource' | 'saleName'> {
  serviceSubject: Subject[]
  workGoodsInfoJson: GoodsExtra & Pick<GoodsInfo, 'brandCode' | 'brandName'>
  /** Who makes the first contact: 1 the back office, 2 the service person. */
  firstContact?: number | null
}

export interface NewAfterSale extends ChargerOrder {
  workOrderInfo: OrderHead
  serviceSubjectList: Subject[]
  ResourcesList: []
}

export const saveInstallation = (order: NewInstallation) =>
  $api.post<unknown>('ChargerOrder/AddOrderSave', order)

export const submitInstallation = (order: NewInstallation) =>
  $api.post<{ id?: string } | null>('ChargerOrder/AddOrderSubmit', order)

export const addAfterSale = (order: NewAfterSale, ifSubmit: boolean) =>
  $api.post<unknown>('ChargerAfterSaleOrder/AddAfterSaleOrder', { ...order, ifSubmit })

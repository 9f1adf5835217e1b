import { $api } from '@/shell/http'
import type { RegionFields } from '../districts'
import type { DynamicFormData } from '../forms'
import type { ResourceItem } from '../resource'
import type { Subject } from '../subjects'
import type { GeneralOrder } from './orders'

type Entered = 'appCode' | 'linkMan' | 'linkTel' | 'requiredTime' | 'address' | 'remark' | 'operatingInfo'
type Served = 'institutionCode' | 'institutionName' | 'teamCode' | 'teamName'

/** A general order as it is filled in. */
export interface OrderDraft extends RegionFields, Pick<GeneralOrder, Entered | Served> {
  /** Only on an order that was saved before. */
  id?: string
  orderType?: string
  serviceSubject: Partial<Record<keyof Subject, string | null>>[]
}

export interface NewOrder extends OrderDraft {
  /** 1: the order goes at once to the person in `operatingInfo`, 0: it waits to be dispatched. */
  distributeType: 0 | 1
  resourcesList: ResourceItem[]
  ruleTypeCode: string | null
  dynamicFormData?: DynamicFormData
}

export const saveOrder = (order: NewOrder) => $api.post<unknown>('GeneralOrderForm/SaveOrder', order)

export const addOrder = (order: NewOrder) => $api.post<unknown>('GeneralOrderForm/AddOrder', order)

import { inject, provide, reactive, type InjectionKey } from 'vue'
import type { OrderRecord, ServiceInfo } from '@/api/install/orderRecord'

/**
 * The order that a form edits. The object stays the same as long as the form lives; each reading replaces its
 * contents. Before the first one, in the form's set-up, only id and type are known.
 */
export type FormOrder = OrderRecord & { workServiceInfo: ServiceInfo }

const formOrderKey: InjectionKey<FormOrder> = Symbol('form order')

/** `orderType`: any type that the form serves; their orders are all read in the same way. */
export function provideFormOrder(id: string, orderType: string): FormOrder {
  const order = reactive<FormOrder>({ workOrderInfo: { id, orderType }, workServiceInfo: {} })
  provide(formOrderKey, order)
  return order
}

/** For the components inside a form. */
export const useFormOrder = () => inject(formOrderKey)!

/** Undefined for a response that holds no order. */
export const asFormOrder = (record: Partial<OrderRecord> | null) =>
  record?.workOrderInfo
    ? ({ ...record, workServiceInfo: record.workServiceInfo ?? {} } as FormOrder)
    : undefined

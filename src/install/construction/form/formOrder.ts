import { inject, provide, reactive, type InjectionKey } from 'vue'
import type { OrderRecord, ServiceInfo } from '@/api/install/orderRecord'

/**
 * The order of a form. It is one reactive object for as long as the form lives: each reading replaces its parts, the
 * first one too, so the form's set-up knows only id and type.
 */
export type FormOrder = OrderRecord & { workServiceInfo: ServiceInfo }

const formOrderKey: InjectionKey<FormOrder> = Symbol('form order')

/** `orderType`: one that the form serves; those of one form are read alike. */
export function provideFormOrder(id: string, orderType: string): FormOrder {
  const order = reactive<FormOrder>({ workOrderInfo: { id, orderType }, workServiceInfo: {} })
  provide(formOrderKey, order)
  return order
}

/** For the components inside a form. */
export const useFormOrder = () => inject(formOrderKey)!

/** Nothing for an answer that holds no order. */
export const asFormOrder = (record: Partial<OrderRecord> | null) =>
  record?.workOrderInfo
    ? ({ ...record, workServiceInfo: record.workServiceInfo ?? {} } as FormOrder)
    : undefined

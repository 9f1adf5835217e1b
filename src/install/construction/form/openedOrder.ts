import { inject, type InjectionKey } from 'vue'
import type { OrderRecord, ServiceInfo } from '@/api/install/orderRecord'

/** The order of a form. It is one reactive object for as long as the form lives: a reload replaces its parts. */
export type FormOrder = OrderRecord & { workServiceInfo: ServiceInfo }

/** What `<ConstructionScreen>` hands to the form inside it. */
interface OpenedOrder {
  order: FormOrder
  /** The order as the servers have it now. */
  read(): Promise<FormOrder | undefined>
  /** From now on the form answers the phone's back button. */
  onBack(handler: () => unknown): void
}

export const openedOrderKey: InjectionKey<() => OpenedOrder> = Symbol('opened order')

export const useOpenedOrder = () => inject(openedOrderKey)!()

export const useFormOrder = () => useOpenedOrder().order

/** Nothing for an answer that holds no order. */
export const asFormOrder = (record: Partial<OrderRecord> | null) =>
  record?.workOrderInfo
    ? ({ ...record, workServiceInfo: record.workServiceInfo ?? {} } as FormOrder)
    : undefined

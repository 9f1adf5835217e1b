import type { OrderRecord } from '@/api/install/orderRecord'
import { rowsOf } from '../../devices/materials'

export interface TeamChange {
  /** The user's roles have settled the team: he isn't asked. */
  forced: boolean
  /** The same photos are asked of every team. */
  samePhotos: boolean
}

/** What is lost when another team is chosen. */
export interface TeamPolicy {
  /** Whether there is anything to lose; called while the order still has its old team. */
  loses(order: OrderRecord, change: TeamChange): boolean
  question: string
  clear(order: OrderRecord, change: TeamChange): void
  /** Called when the order has its new team. */
  changed?(order: OrderRecord, change: TeamChange & { cleared: boolean }): void
}

const photoOwners = (order: OrderRecord) => [order, ...rowsOf(order)]
export const hasPhotos = (order: OrderRecord) =>
  photoOwners(order).some(({ workResourceInfo }) => workResourceInfo?.length)

/** Deletes the person and the photos. Photos alone are no loss when the same are asked of every team. */
export const personAndPhotos: TeamPolicy = {
  loses: (order, { samePhotos }) => !!order.workServiceInfo?.serviceName || (!samePhotos && hasPhotos(order)),
  question: '变更后将清空施工人员、附件信息，确认变更？',
  clear(order) {
    Object.assign(order.workServiceInfo ?? {}, { serviceName: null, serviceCode: null })
    for (const owner of photoOwners(order)) owner.workResourceInfo = []
  },
}

export const noWarehouse = { warehouseId: null, warehouseName: null }

export const clearWarehouse = ({ workOrderInfo }: OrderRecord) =>
  void Object.assign(workOrderInfo, noWarehouse)

interface Codes {
  /** Whether any code has been entered. */
  any(order: OrderRecord, change: TeamChange): boolean
  clear(order: OrderRecord, change: TeamChange): void
}

/**
 * Also deletes the warehouse and the codes of the pieces that came from it. The form says where its codes are: in
 * some forms a row's `materialNo` is entered by the user, in others it is the number of the fitted device.
 */
export const warehouseAndCodes = (codes: Codes): TeamPolicy => ({
  loses: (order, change) =>
    personAndPhotos.loses(order, change) || !!order.workOrderInfo.warehouseId || codes.any(order, change),
  question: '变更后将清空施工人员、附件信息、仓库信息、编码信息，确认变更？',
  clear(order, change) {
    personAndPhotos.clear(order, change)
    clearWarehouse(order)
    codes.clear(order, change)
  },
})

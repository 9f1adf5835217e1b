import type { CheckResult, GoodsRow, OrderRecord } from '../../../../src/api/install/orderRecord'
import type { ResourceItem } from '../../../../src/api/resource'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import type { World } from '../../world'

/** The order's record; refuses an order whose result has not been submitted, since it can't be corrected. */
export function correctable(world: World, id: unknown): OrderRecord {
  const { status, record } = orderOf(world, id)
  if (status < 7 || status > 12) throw new Refusal('当前工单状态不允许修改')
  return record as OrderRecord
}

const devicesOf = ({ workGoodsInfo }: OrderRecord): GoodsRow[] =>
  (workGoodsInfo ?? [])
    .flatMap(({ workGoodsDetail }) => workGoodsDetail ?? [])
    .filter(({ materialTypeCode }) => materialTypeCode === '010101')

export default {
  controller(on) {
    on.post(
      'OrderCorrect/SaveService',
      { workOrderId: 'text', serviceName: 'text', serviceCode: 'text?' },
      ({ world, given }) => {
        correctable(world, given.workOrderId).workServiceInfo = given
      },
    )

    on.post(
      'OrderCorrect/SaveCheckOrderByCorrect',
      { workOrderInfo: 'record', checkOrderResultList: 'list' },
      ({ world, given }) => {
        const results = given.checkOrderResultList as CheckResult[]
        if (results.some(({ checkDetailJson }) => typeof checkDetailJson !== 'string'))
          throw new Refusal('The field "checkDetailJson" must be a text')
        correctable(world, given.workOrderInfo.id).checkOrderResultList = results
      },
    )

    on.get('OrderCorrect/GetResouceInfoByCorrect', { workOrderId: 'text' }, ({ world, given }) => {
      const record = correctable(world, given.workOrderId)
      return {
        workOrderId: given.workOrderId,
        resourceList: record.workResourceInfo,
        detailList: devicesOf(record).map(({ id, materialName, groupCode, workResourceInfo }) => ({
          detailId: id,
          materialName,
          groupCode,
          resourceList: workResourceInfo,
        })),
      }
    })
    on.post(
      'OrderCorrect/SaveResourceByCorrect',
      {
        workOrderId: 'text',
        workOrderType: 'text',
        resourceList: 'list',
        detailList: 'list',
        actualVinNumber: 'text',
        verifyVinNumber: 'text',
      },
      ({ world, given }) => {
        const record = correctable(world, given.workOrderId)
        record.workResourceInfo = given.resourceList as ResourceItem[]
        record.workCarInfo = { ...record.workCarInfo, actualVinNumber: given.actualVinNumber }
        const corrected = given.detailList as { detailId: string; resourceList: ResourceItem[] }[]
        for (const device of devicesOf(record))
          device.workResourceInfo = corrected.find(({ detailId }) => detailId === device.id)?.resourceList
      },
    )
  },
} satisfies Feature

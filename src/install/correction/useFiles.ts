import { getOrderFiles, saveOrderFiles, type DeviceFiles, type OrderFiles } from '@/api/install/corrections'
import { getOrderById, readOrder } from '@/api/install/orders'
import type { OrderRecord } from '@/api/install/orderRecord'
import { firstFailure } from '@/shell/screen/checks'
import { usePhotoRules } from '../photos/usePhotoRules'
import { businessType, hasFewerThanRules, nameOf, unmetRule } from '../photos/photoRules'
import { install } from '../orderTypes'
import { useVin } from '../vin/useVin'
import { useCorrection } from './useCorrection'

const byGroup = (one: DeviceFiles, other: DeviceFiles) =>
  String(one.groupCode ?? '').localeCompare(String(other.groupCode ?? ''), 'en', { numeric: true })

interface CorrectedFiles {
  files: OrderFiles & { detailList: DeviceFiles[] }
  /** Only for install orders: the order with its car, whose VIN is checked. */
  order?: OrderRecord
}

/** Corrects the attachments of an order, and the VIN that they prove. */
export function useFiles(id: string) {
  const rules = usePhotoRules()
  const vin = useVin({
    order: () => form.data?.order,
    found: () => form.data!.files,
    photos: () => form.data?.files.resourceList,
  })

  async function read(): Promise<CorrectedFiles | undefined> {
    const known = await getOrderById(id)
    if (!known) return undefined
    const { orderType, appCode } = known.workOrderInfo
    const order = orderType === install ? await readOrder(install, id) : undefined
    if (order === null) return undefined
    await rules.fetchFor(known, order && businessType(order))
    const stored = await getOrderFiles(id)
    if (!stored) return undefined
    const files = {
      ...stored,
      resourceList: stored.resourceList ?? [],
      detailList: [...(stored.detailList ?? [])].sort(byGroup),
      workOrderType: orderType,
      appCode,
      actualVinNumber: order?.workCarInfo?.actualVinNumber ?? '',
      verifyVinNumber: '',
    }
    return { files, order }
  }

  const form = useCorrection(id, {
    read,
    wrong: ({ files: { resourceList, detailList } }) =>
      firstFailure([
        {
          fails: () => detailList.some((device) => unmetRule(rules.device, device.resourceList)),
          text: '有要求图片未上传(参考示例图)',
        },
        { fails: () => hasFewerThanRules(rules.order, resourceList), text: '工单附件有要求图片未上传' },
        {
          fails: () => unmetRule(rules.order, resourceList),
          text: () => `工单附件节点配置【${nameOf(unmetRule(rules.order, resourceList)!)}】未上传`,
        },
      ]),
    confirm: vin.isSettled,
    send: ({ files }) => saveOrderFiles(files),
    done: '附件信息修改成功',
  })

  return { form, rules, vin }
}

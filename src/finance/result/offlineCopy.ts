// How the online result screen takes over the phone's copy of an order that was worked on without a network.
import {
  Source,
  withModules,
  type FinanceOrder,
  type FinanceResource,
  type GivenOrder,
} from '@/api/finance/orders'
import { fromUrl, registerFile, withoutQuery } from '@/api/resource'
import { pageFunction } from '@/shell/bridge'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { textOrValue } from '@/shell/util/parseJson'
import { withoutThumbnail } from '../media/videos'

/** Waits, without a time-out, until the phone hands over its copy. Null: it has none, or none that can be read. */
export const askForCopy = () =>
  new Promise<FinanceOrder | null>((resolve) => {
    function answered(given: unknown) {
      if (!given) return
      const copy = textOrValue<GivenOrder | null>(given)
      resolve(copy && typeof copy === 'object' ? withModules(copy) : null)
    }
    pageFunction('getUpdateInfoAndDetail', answered, 'stay')
  })

/** Merges the copy into the servers' order: the copy gives the record and the files made on the phone. */
export function withCopy(order: FinanceOrder, copy: FinanceOrder): FinanceOrder {
  const { accessTime, recordJson, onSiteInquiryJson, addressType } = order.recordModule
  // A copy in which nothing was recorded must not empty what has been recorded online.
  const online = recordJson && !copy.recordModule.recordJson && { recordJson, onSiteInquiryJson, addressType }
  // After a save whose answer was lost, the phone hands over the same copy again: its files may already be stored.
  const arrived = new Set(order.resourceModule?.map(({ url }) => withoutQuery(url)))
  const made = (copy.resourceModule ?? []).filter(
    ({ createTimeStamp, url }) => createTimeStamp && !(url && arrived.has(withoutQuery(url))),
  )
  return {
    ...copy,
    basicModule: order.basicModule,
    feeModule: order.feeModule,
    recordModule: { ...copy.recordModule, ...online, accessTime },
    resourceModule: [...made, ...(order.resourceModule ?? [])],
  }
}

async function register(file: FinanceResource, workOrderId: string): Promise<boolean> {
  const given = fromUrl(withoutThumbnail(file.url))
  try {
    const stored = await registerFile({ ...given, FileName: file.filename || given.FileName })
    if (stored?.id) {
      file.workOrderId = workOrderId
      file.sourceType = Source.visit
      file.resourceId = stored.id
      file.fileType = fromUrl(stored.url ?? given.Url).FileType
      file.fileLength = stored.fileLength
      file.remindContent = ''
      file.resourceName = ''
    } else toast('附件上传失败')
  } catch (failure) {
    failureToast('附件上传失败,')(failure)
  }
  return !!file.resourceId
}

/** Registers files made on the phone with the servers, and adds their new ids in place. True if all succeeded. */
export async function registerMadeFiles(files: FinanceResource[], workOrderId: string): Promise<boolean> {
  const unknown = files.filter(({ createTimeStamp, resourceId }) => createTimeStamp && !resourceId)
  return (await Promise.all(unknown.map((file) => register(file, workOrderId)))).every(Boolean)
}

import { getRoadsideOrder, subjectStage, type RoadsideOrder } from '@/api/general/roadside'
import type { ResourceItem } from '@/api/resource'
import { addressText } from '@/shell/display'
import { useScreen } from '@/shell/screen/useScreen'

export const useRoadsideOrder = (id: string, loaded?: (order: RoadsideOrder) => void) =>
  useScreen({ load: () => getRoadsideOrder(id), loaded, failed: '获取工单信息失败，' })

export const addressOf = ({ workAddressInfo }: RoadsideOrder) => addressText(workAddressInfo)

export const isOfSubject = ({ sourceType }: ResourceItem) => sourceType === subjectStage

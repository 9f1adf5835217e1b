import { acceptanceOf, type RoadsideOrder } from '@/api/general/roadside'
import { always, type InfoRow } from '@/components/cards/infoRow'
import { orderTypeNameFilter } from '@/order/orderTypes'
import { minute, spaced } from '@/shell/display'
import { addressOf } from './order'

type Row = InfoRow<RoadsideOrder>

/** Shows all these rows, even without a value. */
const all = (...rows: Row[]): Row[] => rows.map((row) => ({ ...row, when: always }))

export const cards = {
  基本信息: all(
    { label: '工单编号', main: true, value: ({ workOrderInfo }) => workOrderInfo?.appCode },
    { label: '工单类型', value: ({ workOrderInfo }) => orderTypeNameFilter(workOrderInfo?.orderType) },
    { label: '客户', value: ({ workOrderInfo }) => workOrderInfo?.customerName },
  ),
  车辆信息: all(
    { label: '车架号', value: ({ workCarInfo }) => workCarInfo?.vinNumber },
    { label: '车牌号', main: true, value: ({ workCarInfo }) => workCarInfo?.plateNumber },
    { label: '车型', value: ({ workCarInfo }) => workCarInfo?.carFullName },
  ),
  预约信息: all(
    {
      label: '联系人',
      main: true,
      value: ({ workOrderInfo }) => spaced(workOrderInfo?.linkMan, workOrderInfo?.linkTel),
      dial: ({ workOrderInfo }) => workOrderInfo?.linkTel,
    },
    { label: '要求时间', main: true, value: ({ workOrderInfo }) => minute(workOrderInfo?.requiredTime) },
    { label: '服务地址', value: addressOf },
    { label: '下单备注', value: ({ workOrderInfo }) => workOrderInfo?.remark },
  ),
  接单人: all(
    { label: '服务团队', value: () => config.ROADSIDE_TEAMNAME },
    {
      label: '接单人',
      value: (order) => spaced(acceptanceOf(order).LastAcceptName, acceptanceOf(order).LastAcceptCode),
    },
    {
      label: '救援人',
      value: (order) => spaced(acceptanceOf(order).RescuerName, acceptanceOf(order).RescuerTel),
      dial: (order) => acceptanceOf(order).RescuerTel,
    },
    { label: '救援人车牌号', value: (order) => acceptanceOf(order).RescuerPlateNumber },
  ),
}

const results: Record<number, string> = { 1: '已完成', 2: '未完成' }

export const resultRows = all(
  { label: '服务科目', value: ({ workSubjectRecordDetail }) => workSubjectRecordDetail?.subjectName },
  {
    label: '服务结果',
    value: ({ workSubjectRecordDetail }) => results[workSubjectRecordDetail?.serviceResult ?? 0],
  },
)

export const remarkRows = all({ label: '服务备注', value: ({ workServiceInfo }) => workServiceInfo?.remark })

import { always, type InfoRow } from '@/components/cards/infoRow'
import { maskedPhone } from '@/order/maskedPhone'
import { spaced } from '@/shell/display'
import { film, inspection, install, moving, overhaul, partnerTypes, removal } from '../orderTypes'
import { clientColumns, type OrderView } from './orderView'

/** Reads a field that the client keeps about an inspected car, by the field's code. */
const inspected = (code: string) => (view: OrderView) =>
  view.order.custColumnInfo?.filter(({ typeCode }) => typeCode === code).pop()?.value

const forInspection = ({ is }: OrderView) => is(inspection)

export const concernsCar = ({ is, service }: OrderView) =>
  !is(...partnerTypes) || service.carServiceRelation !== 0

export const carRows: InfoRow<OrderView>[] = [
  { label: '车架号', value: ({ car }) => car.vinNumber, when: always, copy: true },
  {
    label: '新车架号',
    value: ({ order }) => order.workNewCarInfo?.vinNumber,
    when: ({ is }) => is(moving),
    copy: true,
  },
  { label: '车牌号', main: true, value: ({ car }) => car.plateNumber, when: always, copy: true },
  {
    label: '车牌颜色',
    value: ({ car }) => car.plateColor,
    when: ({ is, traits }) => is(install, overhaul) && traits.plateColour,
  },
  {
    label: '车型',
    value: ({ car }) => car.carFullName,
    when: ({ is, order }) => !is(overhaul, removal) && (!is(moving) || order.workCarInfo),
    copy: true,
  },
  {
    label: '新车型',
    value: ({ order }) => order.workNewCarInfo?.carFullName,
    when: ({ is, order }) => is(moving) && order.workNewCarInfo,
    copy: true,
  },
  {
    label: '车主',
    value: ({ car }) => spaced(car.userName, maskedPhone(car.userTel)),
    when: ({ is }) => is(install),
  },
  {
    label: '车主',
    value: ({ car }) => spaced(car.userName, car.userTel),
    when: ({ is }) => !is(install, film),
    dial: ({ car }) => car.userTel,
    copy: ({ car }) => `${car.userName ?? ''}${car.userTel ?? ''}`,
  },
  {
    label: '挂车车架号',
    value: (view) => clientColumns(view, '挂车车架号'),
    when: ({ is, traits }) => is(install) && traits.trailerVin,
  },
  {
    label: '发动机号',
    value: ({ car }) => car.engineNumber,
    when: ({ is, traits }) => !is(inspection) && traits.engineNumber,
  },
  {
    label: '车辆类型',
    value: ({ car }) => ['新车', '二手车'][Number(car.carType) - 1],
    when: ({ is }) => is(install),
  },
  {
    label: '实际安装车架号',
    value: ({ car }) => car.actualVinNumber,
    when: ({ is, car }) => is(install) && car.vinNumber,
  },
  { label: '车身颜色', value: ({ car }) => car.color, when: forInspection },
  { label: '发动机号', value: ({ car }) => car.engineNumber, when: forInspection },
  { label: '上牌日期', value: inspected('registerDate'), when: forInspection },
  { label: '使用性质', value: inspected('usingNature'), when: forInspection },
  { label: '表显里程', value: inspected('watcheMileage'), when: forInspection },
  { label: '检测里程', value: inspected('checkMileage'), when: forInspection },
]

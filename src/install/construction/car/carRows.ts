import type { CarInfo, OrderRecord } from '@/api/install/orderRecord'
import { always, type InfoRow } from '@/components/cards/infoRow'
import { clientTraits } from '@/order/clientTraits'
import { maskedPhone } from '@/order/maskedPhone'
import { film, inspection, install, moving, overhaul, removal } from '../../orderTypes'
import { linesOf } from '../rows'

/** Goods types that insure a car. */
const insurances = [1, 2, 25, 26, 27, 28]

export const unknownModel = '未定义车型'

export const carTypes = ['新车', '二手车'].map((text, place) => ({ text, value: place + 1 }))

interface CarView {
  car: CarInfo
  newCar?: CarInfo | null
  is: (...types: string[]) => boolean
  /** An insurance is sold with the installation: that needs the exact model. */
  insured: boolean
  /** The client wants plate and plate colour from the form. */
  asksPlate: boolean
  /** The customer has been asked for the fee. */
  paid: boolean
  edit: (what: 'owner' | 'colour' | 'model') => void
}

export const isInsured = (order: OrderRecord) =>
  linesOf(order).some(({ goodsType }) => insurances.includes(goodsType ?? -1))

export function carView(order: OrderRecord, edit: CarView['edit']): CarView {
  const { orderType, customerId } = order.workOrderInfo
  const is = (...types: string[]) => types.includes(orderType)
  return {
    car: order.workCarInfo ?? {},
    newCar: order.workNewCarInfo,
    is,
    insured: is(install) && isInsured(order),
    asksPlate: is(install, overhaul) && clientTraits(customerId).plateColour,
    paid: !!order.workFeeInfo && order.workFeeInfo.payStatus !== 0,
    edit,
  }
}

/** The car's model is known by its name alone, without an id. Only an inspection may choose another one then. */
export const isOnlyNamed = ({ carModelId, carModelName }: CarInfo) =>
  !carModelId && !!carModelName && carModelName !== unknownModel

const mayPickModel = ({ is, car }: CarView) => is(inspection) || !isOnlyNamed(car)

const editable = (what: 'owner' | 'colour' | 'model', may: (view: CarView) => boolean) => (view: CarView) =>
  may(view) ? { text: '编辑', open: () => view.edit(what) } : undefined

export const carRows: InfoRow<CarView>[] = [
  {
    label: '车主姓名：',
    value: ({ car }) => car.userName,
    when: always,
    link: editable('owner', ({ is }) => is(film, install, inspection)),
  },
  { label: '车主电话：', value: ({ car }) => maskedPhone(car.userTel ?? ''), when: always },
  {
    label: '车型：',
    value: ({ car }) => car.carFullName,
    when: ({ is }) => !is(removal),
    link: editable('model', (view) => view.is(install, inspection) && mayPickModel(view)),
  },
  { label: '新车型：', value: ({ newCar }) => newCar?.carFullName, when: ({ is }) => is(moving) },
  {
    label: '',
    value: () => '请选择到具体车型',
    when: (view) => mayPickModel(view) && view.insured && !view.car.carModelId,
  },
  { label: '车架号：', value: ({ car }) => car.vinNumber, when: always },
  { label: '新车架号：', value: ({ newCar }) => newCar?.vinNumber },
  {
    label: '车身颜色：',
    value: ({ car }) => car.color,
    when: ({ is }) => is(inspection),
    link: editable('colour', always),
  },
]

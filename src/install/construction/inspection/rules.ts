import type { CustomerColumn, OrderRecord } from '@/api/install/orderRecord'
import { atField, firstFailure, type Check, type Fault } from '@/shell/screen/checks'
import { rowsOf } from '../../devices/materials'
import { closeChecks, firstFault, openChecks, type OpenCheck } from '../../inspection/checks'
import { unmetRule } from '../../photos/photoRules'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { onPhotos, photosMissing } from '../form/formTable'
import { noWarehouse, warehouseAndCodes } from '../team/policies'

const noCode = { materialNo: null, actualMaterialId: null, actualMaterialName: null, ...noWarehouse }

export const teamPolicy = warehouseAndCodes({
  any: (order) => rowsOf(order).some(({ materialNo }) => materialNo),
  clear(order) {
    for (const row of rowsOf(order)) Object.assign(row, noCode, { clearFlag: !row.clearFlag })
  },
})

/** What the client wants to know of an inspected car: `typeCode` and name of the entries in `custColumnInfo`. */
export const vehicleColumns = {
  registerDate: '上牌日期',
  usingNature: '使用性质',
  watcheMileage: '表显里程',
  checkMileage: '检测里程',
}
export type VehicleColumn = keyof typeof vehicleColumns

const columnNames: (string | null | undefined)[] = Object.values(vehicleColumns)

/** While the form is open, the details of each check are an object; the servers store them as JSON text. */
export const checksOf = (order: OrderRecord) => (order.checkOrderResultList ?? []) as OpenCheck[]

export function openOrder(order: OrderRecord): void {
  order.workCarInfo ??= {}
  order.custColumnInfo ??= []
  order.checkOrderResultList = openChecks(order.checkOrderResultList)
}

/** The order in the servers' shape. `carYear` is known only if the car's model was chosen in this form. */
export const closeOrder = (order: OrderRecord, carYear?: number | null) => ({
  ...order,
  bussinessJson: carYear === undefined ? {} : { carYear },
  checkOrderResultList: closeChecks(checksOf(order)),
})

/** Some clients hide most digits of a mobile number behind stars. */
const isOwnerPhone = (number: string) => /^(0\d{2,3}-\d{7,8}|1[3-9]\d[\d*]{8})$/.test(number)

const columnCheck = ({ typeName, value }: CustomerColumn): Check => ({
  when: () => columnNames.includes(typeName),
  fails: () => !value && (value as unknown) !== 0,
  text: `请填写${typeName}`,
})

export async function findFault(
  order: OrderRecord,
  { order: rules }: PhotoRules,
): Promise<Fault | undefined> {
  const { userTel, color, engineNumber } = order.workCarInfo ?? {}
  const photos = order.workResourceInfo ?? []
  const fault = await firstFailure([
    { fails: () => userTel && !isOwnerPhone(userTel), text: '请正确填写车主电话', field: 'car' },
    { fails: () => !color, text: '请填写车身颜色', field: 'car' },
    ...atField('vehicle', [
      { fails: () => !engineNumber, text: '请填写发动机号' },
      ...(order.custColumnInfo ?? []).map(columnCheck),
    ]),
  ])
  const missing = fault ?? firstFault(checksOf(order))
  if (missing) return missing
  if (rules.length && !photos.length) return onPhotos('请上传附件')
  return unmetRule(rules, photos) ? photosMissing : undefined
}

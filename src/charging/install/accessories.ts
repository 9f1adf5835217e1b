import type { AccessoryClass } from '@/api/charging/products'
import type { Accessory, AccessoryChoice, ChargerOrder } from '@/api/charging/orders'
import type { DictionaryEntry } from '@/api/dictionary'
import { AccessoryType, Delivery, InstallType } from '../codes'
import { businessOf, isRecordedAccessory } from '../order'

type Text = string | null | undefined

export const accessoriesOf = (order: ChargerOrder) => businessOf(order)?.chpAccessories ?? []
export const installTypeOf = (order: ChargerOrder) => businessOf(order)?.chpSurveyInfo?.installType

/** A brand that the user names himself. */
export const otherBrand = '其他'

export const isPost = ({ accessoriesType }: Accessory) => accessoriesType === AccessoryType.post
export const isBreaker = ({ accessoriesType }: Accessory) => accessoriesType === AccessoryType.breaker
const usageOf = ({ actualUsage }: Accessory) => Number(actualUsage) || null

export const newAccessory = (kind: AccessoryClass): Accessory => ({
  accessoriesType: kind.MaterialClassName,
  accessoriesTypeCode: kind.MaterialClassCode,
  deliveryMethod: kind.OutStockTypeName,
  notUsed: false,
  actualUsage: null,
  unit: null,
  brand: null,
  brandRemark: null,
  specifications: null,
})

/** The pile's material must be chosen if the client supplies the pile through our warehouses. */
export const needsEscrowMaterial = (rows: Accessory[]) =>
  rows.some((row) => row.accessoriesType === AccessoryType.pile && row.deliveryMethod === Delivery.client)

/** An accessory's entries in a dictionary that is grouped by accessory type. */
export const entriesFor = ({ accessoriesType }: Accessory, dictionary: DictionaryEntry[]) =>
  dictionary.find(({ name }) => name === accessoriesType)?.children ?? []

/** The brands to choose from. "其他" is offered only for what the installer supplies himself. */
export function brandsOf(
  row: Accessory,
  dictionary: DictionaryEntry[],
  factoryBrand: Text,
): AccessoryChoice[] {
  const ofPosts = [
    { name: factoryBrand, id: 1067001 },
    { name: otherBrand, id: 1067002 },
  ]
  return (isPost(row) ? ofPosts : entriesFor(row, dictionary))
    .filter(({ name }) => name && (name !== otherBrand || row.deliveryMethod === Delivery.installer))
    .map((brand) => ({ ...brand }))
}

/** A breaker's sizes are those of its brand. */
export const sizesOf = (row: Accessory): AccessoryChoice[] =>
  (isBreaker(row) ? row.brandList?.find(({ name }) => name === row.brand)?.children : row.resSpecList) ?? []

/** Whether brands or sizes are missing. A breaker's brand without `children` is one whose sizes could not be read. */
export const lacksChoices = (row: Accessory) =>
  !row.brandList?.length ||
  (isBreaker(row) ? row.brandList.some(({ children }) => !children) : !row.resSpecList?.length)

export function takeBrand(row: Accessory, brand: string) {
  row.brand = brand
  if (isBreaker(row)) row.specifications = null
}

export function markUnused(row: Accessory, notUsed: boolean) {
  row.notUsed = notUsed
  if (notUsed) {
    row.brand = null
    row.specifications = null
    row.actualUsage = null
  }
}

/** Presets one post if the maker supplies it; a usage that was entered stays. */
export function presetPost(rows: Accessory[], installType: Text) {
  const post = rows.find((row) => isPost(row) && isRecordedAccessory(row))
  if (!post || usageOf(post)) return
  post.notUsed = false
  post.actualUsage = installType === InstallType.makersPost ? 1 : null
}

export function accessoryText({ brand, brandRemark, specifications }: Accessory) {
  const named = brand === otherBrand ? brandRemark || '请输入其他品牌' : brand || '请选择品牌'
  return `${named}；${specifications || '请选择规格'}`
}

export function accessoryFault(row: Accessory): string | undefined {
  if (!row.brand) return '请选择品牌'
  if (row.brand === otherBrand && !row.brandRemark) return '请填写具体品牌'
  if (!row.specifications) return '请选择规格'
  return usageOf(row) ? undefined : '请填写实际用量'
}

export const hasIncompleteAccessory = (rows: Accessory[], installType: Text) =>
  rows.some((row) => isRecordedAccessory(row, installType) && !row.notUsed && accessoryFault(row))

/** A row as it is posted: a hidden one goes out empty. The form keeps its entries, in case it is shown again. */
export function sentAccessory(row: Accessory, installType: Text): Accessory {
  if (!isRecordedAccessory(row, installType))
    return { ...row, notUsed: null, actualUsage: null, brand: null, brandRemark: null, specifications: null }
  const onMakersPost = isPost(row) && installType === InstallType.makersPost
  return { ...row, ...(onMakersPost && { notUsed: !!row.notUsed }), actualUsage: usageOf(row) }
}

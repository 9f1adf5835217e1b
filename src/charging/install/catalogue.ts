import { findProducts } from '@/api/charging/products'
import type { Accessory } from '@/api/charging/orders'
import { getDictionaryTree } from '@/api/dictionary'
import { failureToast } from '@/shell/http'
import { useLookup } from '@/shell/screen/useLookup'
import { brandsOf, entriesFor, isBreaker, lacksChoices } from './accessories'

export const dictionaryFailed = '字典表信息获取失败,'

// A failure shows a notice, and the form stays usable without the list.
const readDictionary = (code: string) => getDictionaryTree(code).catch(failureToast(dictionaryFailed))
const productsFailed = '物料信息获取失败,'

/** The piles of all makers: a list of those without codes, and one of those with them. */
export const usePileLists = () =>
  ['充电桩_', '充电桩（含编码）_'].map((skuName) =>
    useLookup(() => findProducts({ skuName }), productsFailed),
  )

async function addDetails(row: Accessory) {
  const sized = isBreaker(row) ? (row.brandList ?? []) : []
  const [products] = await Promise.all([
    findProducts({ classCode: row.accessoriesTypeCode ?? '' }).catch(failureToast(productsFailed)),
    ...sized.map(async (brand) => (brand.children = (await readDictionary(brand.code ?? '')) ?? undefined)),
  ])
  if (products) row.unit = products[0]?.materialUnits ?? ''
}

/** Gives each accessory its brands, its sizes and its unit. */
export async function addChoices(rows: Accessory[], factoryBrand?: string | null) {
  if (!rows.length) return
  const [brands, sizes] = await Promise.all([
    readDictionary('ChargingPile_AuxMaterialBrand'),
    readDictionary('ChargingPile_AuxMaterialSpec'),
  ])
  if (!brands?.length || !sizes?.length) return
  for (const row of rows) {
    row.picker = false
    row.brandList = brandsOf(row, brands, factoryBrand)
    row.resSpecList = entriesFor(row, sizes)
  }
  await Promise.all(rows.map(addDetails))
}

/** When an accessory's sheet opens: asks again for lists that could not be read. */
export const offerChoices = (row: Accessory, factoryBrand?: string | null) =>
  lacksChoices(row) && addChoices([row], factoryBrand)

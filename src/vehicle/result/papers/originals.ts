import type { Place } from '@/api/vehicle/orders'
import type { ArchivedOriginal, ChosenOriginal } from '@/api/vehicle/result'
import { enclosed, joined } from '@/shell/display'
import { parseJson } from '@/shell/util/parseJson'

/** The province and city for which the archive is searched; a city that is its own province is named once. */
export const proCityOf = ({ proName, cityName }: Place) =>
  proName === cityName ? (proName ?? '') : `${proName ?? ''}${cityName ?? ''}`

export const labelled = (original: ChosenOriginal): ChosenOriginal => ({
  ...original,
  label: joined([original.guNumber, enclosed(original.categoryOwnerName, '()')]),
  value: original.guNumber,
})

export function originalOf({ id, guNumber, locationAdd, extendData }: ArchivedOriginal): ChosenOriginal {
  const more = parseJson<{ MortgageeName?: string; CategoryName?: string } | null>(extendData, null)
  return labelled({
    guNumber,
    scriptId: id,
    gpsPosition: locationAdd,
    categoryOwnerName: more?.MortgageeName,
    categoryName: more?.CategoryName,
  })
}

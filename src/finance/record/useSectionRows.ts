import { reactive } from 'vue'
import { useDictionary } from '@/components/fields/useDictionary'
import { serviceFailed } from '@/components/pickers/texts'
import { device } from '../orderSource'
import { addressRows } from './addressRows'
import { carRows } from './carRows'
import { customerRows, type Units } from './customerRows'
import type { Entries, Section } from './entries'
import { inquiriesOf, inquiryRows } from './inquiries'
import type { Rows, Setting } from './rows'

function useUnits(offline: boolean): Units {
  if (!offline)
    return useDictionary('UnitProperties', {
      nothing: '抱歉,你查询的信息不存在',
      failed: serviceFailed,
    })
  const units = reactive<Units>({ options: [] })
  void device.unitProperties().then((entries) => {
    units.options = entries.map((entry) => ({ text: entry?.name ?? '', value: entry?.code ?? '' }))
  })
  return units
}

/** Each section's rows, as they follow from the present answers. */
export function useSectionRows(
  entries: Entries,
  setting: Setting,
  sections: Section[],
): Record<Section, () => Rows> {
  const units = sections.includes('customer') ? useUnits(setting.offline) : { options: [] }
  const today = new Date()
  return {
    address: () => addressRows(entries.answers, setting),
    inquiry: () => inquiryRows(inquiriesOf(entries.inquiries, entries.answers.addressType), setting),
    customer: () => customerRows(entries.answers, setting, units, today),
    car: () => carRows(entries.answers, setting),
  }
}

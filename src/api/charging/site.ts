import { $api } from '@/shell/http'

/** What is known of the place of installation, by field name. The values are shown as they come. */
export type Site = Record<string, string | number | boolean | null | undefined>

export const getSite = (workOrderId: string) =>
  $api.get<Site | null>('ChargerOrder/OnSiteSituation', { workOrderId })

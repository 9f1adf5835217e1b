import { $api } from '@/shell/http'

/** What is known of the place, in the words in which it is shown. */
export type Site = Record<string, string | number | boolean | null | undefined>

export const getSite = (workOrderId: string) =>
  $api.get<Site | null>('ChargerOrder/OnSiteSituation', { workOrderId })

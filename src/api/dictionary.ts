import { $api } from '@/shell/http'

export interface DictionaryEntry {
  id?: string
  code?: string
  name?: string
}

/** The entries under a code of the servers' data dictionary. */
export const getChildDictionary = async (code: string): Promise<DictionaryEntry[]> =>
  (await $api.get<DictionaryEntry[] | null>('DataDictionary/GetChildDictionaryByCode', { code })) ?? []

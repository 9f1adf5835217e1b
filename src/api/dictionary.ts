import { $api } from '@/shell/http'

export interface DictionaryEntry {
  id?: string | null
  code?: string | null
  name?: string | null
  parentId?: string | null
}

/** All entries whose codes begin alike, of whatever depth. */
export const getDictionaryByPrefix = async (code: string): Promise<DictionaryEntry[]> =>
  (await $api.get<DictionaryEntry[] | null>('DataDictionary/GetListByPreCode', { code })) ?? []

/** The entries under a code of the servers' data dictionary. */
export const getChildDictionary = async (code: string): Promise<DictionaryEntry[]> =>
  (await $api.get<DictionaryEntry[] | null>('DataDictionary/GetChildDictionaryByCode', { code })) ?? []

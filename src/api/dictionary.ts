import { $api } from '@/shell/http'

export interface DictionaryEntry {
  id?: string | null
  code?: string | null
  name?: string | null
  parentId?: string | null
  /** Only in the answer of `getDictionaryTree`. */
  children?: DictionaryEntry[] | null
}

/** All entries whose code begins with `code`, at any depth. */
export const getDictionaryByPrefix = async (code: string): Promise<DictionaryEntry[]> =>
  (await $api.get<DictionaryEntry[] | null>('DataDictionary/GetListByPreCode', { code })) ?? []

/** The entries under a code of the servers' data dictionary. */
export const getChildDictionary = async (code: string): Promise<DictionaryEntry[]> =>
  (await $api.get<DictionaryEntry[] | null>('DataDictionary/GetChildDictionaryByCode', { code })) ?? []

/** The entries under a code, each with its `children` and theirs. */
export const getDictionaryTree = async (code: string): Promise<DictionaryEntry[]> =>
  (await $api.get<DictionaryEntry[] | null>('DataDictionary/GetDictionaryInfoByFirstCode', { code })) ?? []

/** The entries under a code of the mall's own dictionary. */
export async function getMallDictionary(code: string): Promise<DictionaryEntry[]> {
  const reply = await $api.get<{ Data?: { Id: string; Code: string; Name: string }[] | null } | null>(
    `${config.MALLCENTER_BASEURL}OutInterface/GetiDictionaryByCode`,
    { code },
    config.MALLCENTER_APPKEY,
  )
  return (reply?.Data ?? []).map(({ Id, Code, Name }) => ({ id: Id, code: Code, name: Name }))
}

import { computed, reactive, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { getChildDictionary, getDictionaryByPrefix, type DictionaryEntry } from '@/api/dictionary'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { getLoginInfo } from '@/shell/session'
import { latest } from '@/shell/util/latest'

interface DictionaryOptions {
  /** Sends no request before `load()`: for a sheet that loads when it opens, or a code that is not known yet. */
  lazy?: boolean
  /** Finds all entries whose codes begin with `code`, in place of those under it. */
  byPrefix?: boolean
  /** Said when there are no entries. */
  nothing?: string
  /** Said in front of the server's reason, or a handler of its own; without it a failure stays silent. */
  failed?: string | ((failure: unknown) => void)
  /** Asks another dictionary, or for the whole tree. */
  source?: typeof getChildDictionary
  /** Which entries can be chosen; `nameOf` and `codeOf` know the others, too. */
  offers?: (entry: DictionaryEntry) => boolean
}

/** The entries under a code of the servers' data dictionary: as a picker's choices, and as names for stored codes. */
export function useDictionary(code: MaybeRefOrGetter<string>, options: DictionaryOptions = {}) {
  const { lazy, byPrefix, source = getChildDictionary, nothing, failed, offers = () => true } = options
  const find = latest(byPrefix ? getDictionaryByPrefix : source)
  const all = shallowRef<DictionaryEntry[]>([])
  const entries = computed(() => all.value.filter(offers))
  const loading = shallowRef(false)
  const broken = shallowRef(false)
  let loadedCode: string | undefined

  /** Gives all entries, or nothing after a failure. */
  async function load(): Promise<DictionaryEntry[] | undefined> {
    const wanted = toValue(code)
    if (wanted !== loadedCode) all.value = []
    loadedCode = wanted
    loading.value = true
    const found = await find(wanted).catch((failure: unknown) => {
      if (typeof failed === 'string') failureToast(failed)(failure)
      else failed?.(failure)
      return undefined
    })
    loading.value = false
    broken.value = !found
    if (found) all.value = found
    if (nothing && found?.length === 0) toast(nothing)
    return found
  }

  if (!lazy) getLoginInfo(() => void load())

  return reactive({
    entries,
    /** Each with the entry's code as its value. */
    options: computed(() => entries.value.map(({ name, code }) => ({ text: name ?? '', value: code ?? '' }))),
    loading,
    /** The last request has failed. */
    broken,
    load,
    /** For a picker: opens its sheet at once, and loads the entries if there are none; with `lazy`, at each opening. */
    mayOpen() {
      if (!loading.value && (lazy || !all.value.length)) void load()
      return true
    },
    nameOf: (wanted?: string | null) => all.value.find(({ code }) => code === wanted)?.name ?? '',
    codeOf: (wanted: string) => all.value.find(({ name }) => name === wanted)?.code,
  })
}

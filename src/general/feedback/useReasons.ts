import { shallowRef } from 'vue'
import { getChildDictionary, type DictionaryEntry } from '@/api/dictionary'
import { failureToast } from '@/shell/http'
import { useTimeout } from '@/shell/screen/timers'
import { latest } from '@/shell/util/latest'

/** The reasons for a feedback type. They are loaded after a short pause, as the user may still change the type. */
export function useReasons(code: () => string | null | undefined) {
  /** Undefined while they load, null after a failure. */
  const reasons = shallowRef<DictionaryEntry[] | null>()
  const find = latest(getChildDictionary)

  async function ask() {
    const wanted = code()
    reasons.value = wanted ? ((await find(wanted).catch(failureToast(''))) ?? null) : []
  }
  const later = useTimeout(() => void ask(), 300)

  function loadReasons() {
    find.forget()
    reasons.value = undefined
    later.start()
  }

  return { reasons, loadReasons }
}

import { onDeactivated, reactive, ref, shallowRef } from 'vue'
import type { CarGroup } from '@/api/install/vehicles'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { busyNotice, toast } from '@/shell/notice'

interface ListTexts {
  nothing: string
  failed: string
}

/** The brands, series or models to choose from. Without an argument, `load()` repeats the last request. */
export function useCarList(find: (parent: string) => Promise<CarGroup[]>, texts: ListTexts) {
  const groups = shallowRef<CarGroup[]>([])
  const loading = ref(false)
  const failed = ref(false)
  const request = latest(find)
  let parent = ''
  let freePage = () => {}

  function stop() {
    request.forget()
    freePage()
    loading.value = false
  }

  function empty() {
    stop()
    groups.value = []
    failed.value = false
  }

  async function load(of = parent) {
    empty()
    parent = of
    loading.value = true
    freePage = busyNotice('加载中...')
    try {
      groups.value = await request(of)
      stop()
      if (!groups.value.length) toast(texts.nothing)
    } catch (failure) {
      stop()
      failed.value = true
      failureToast(texts.failed)(failure)
    }
  }

  onDeactivated(stop)
  return reactive({ groups, loading, failed, load, empty })
}

export type CarList = ReturnType<typeof useCarList>

import { reactive } from 'vue'
import { traceParcel, type TraceEntry } from '@/api/vehicle/actions'
import type { Parcel } from '@/api/vehicle/orders'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { latest } from '@/shell/util/latest'

/** The sheets that the cards open: what a value was before, and where a parcel is. */
export function usePanels(id: string) {
  const changes = reactive({ shows: undefined as boolean | undefined, values: [] as string[] })
  const trace = reactive({
    shows: undefined as boolean | undefined,
    parcel: {} as Parcel,
    entries: [] as TraceEntry[],
    loading: false,
  })
  const find = latest(traceParcel)

  const showChanges = (values: string[]): void => {
    changes.shows = true
    changes.values = values
  }

  async function showTrace(parcel: Parcel, way: number) {
    trace.shows = true
    trace.parcel = parcel
    trace.entries = []
    trace.loading = true
    await find(id, way).then(
      (found) => (found ? (trace.entries = found) : toast('未查询到物流信息')),
      failureToast('获取物流信息失败,'),
    )
    trace.loading = false
  }

  return { changes, trace, panels: { showChanges, showTrace } }
}

export type Panels = ReturnType<typeof usePanels>['panels']

import { reactive } from 'vue'
import { traceParcel, type TraceEntry } from '@/api/vehicle/actions'
import type { Parcel } from '@/api/vehicle/orders'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { latest } from '@/shell/util/latest'

/** The sheets that the detail's cards open: the history of a value, and the tracking of a parcel. */
export function usePanels(id: string) {
  // `shows` is undefined until a sheet is first opened: its component is loaded only then.
  const changes = reactive({ shows: undefined as boolean | undefined, values: [] as string[] })
  const trace = reactive({
    shows: undefined as boolean | undefined,
    parcel: {} as Parcel,
    way: 0,
    entries: [] as TraceEntry[],
    loading: false,
    failed: false,
  })
  const find = latest(traceParcel)

  const showChanges = (values: string[]): void => {
    changes.shows = true
    changes.values = values
  }

  async function loadTrace() {
    Object.assign(trace, { entries: [], loading: true, failed: false })
    try {
      const found = await find(id, trace.way)
      if (found) trace.entries = found
      else toast('未查询到物流信息')
    } catch (failure) {
      trace.failed = true
      failureToast('获取物流信息失败,')(failure)
    }
    trace.loading = false
  }

  function showTrace(parcel: Parcel, way: number): void {
    Object.assign(trace, { shows: true, parcel, way })
    void loadTrace()
  }

  return { changes, trace, loadTrace, panels: { showChanges, showTrace } }
}

export type Panels = ReturnType<typeof usePanels>['panels']

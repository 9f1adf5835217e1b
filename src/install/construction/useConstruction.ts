import { reactive, ref } from 'vue'
import { getSubmitToken } from '@/api/construction'
import { readOrder } from '@/api/installOrders'
import { failureToast } from '@/shell/http'
import { session } from '@/shell/session'
import { useScreen } from '@/shell/useScreen'
import { mayLocate } from './position'
import { hasPart, type ConstructionSpec, type FormPage, type FramePart } from './spec'
import { personAndPhotos } from './team/team'
import { useTeam } from './team/useTeam'
import { useEditedOrder } from './useEditedOrder'
import { useFee } from './useFee'
import { useFormActions } from './useFormActions'
import { useRecording } from './useRecording'
import { useTeamRules } from './useTeamRules'

/** The life of a construction form: opened, filled in, saved, paid, handed in, left. */
export function useConstruction(id: string, spec: ConstructionSpec) {
  const has = (part: FramePart) => hasPart(spec, part)

  const edited = useEditedOrder((fresh) => {
    spec.arrived?.(fresh)
    team.read()
  })
  const { order } = edited
  const photos = useTeamRules(() => order.value!, { tells: spec.tellsRules })
  const team = useTeam(() => order.value!, photos, spec.teamPolicy ?? personAndPhotos)
  const fee = useFee(id, () => (has('fee') ? order.value : undefined))

  const ready = ref(false)
  const page = ref<FormPage>('work')
  const record = useRecording(edited, photos, spec, page)
  const { run, running, ended } = useFormActions(spec, edited, record, fee, ready)

  async function read() {
    const found = readOrder(spec.orderType, id)
    if (spec.notLoaded) found.catch(failureToast(spec.notLoaded))
    if (await edited.load(() => found)) void photos.ask()
  }

  async function open() {
    if (has('token'))
      getSubmitToken(id)
        .then((token) => token?.data && session.set('orderTimeStamp', token.data))
        .catch(failureToast(''))
    await Promise.all([read(), team.askRoles().catch(() => undefined)])
    if (!order.value) return
    await team.preset()
    edited.settle()
    ready.value = true
  }

  const { loading, failed, reason, reload } = useScreen({
    load: () => (ready.value ? read() : open()),
    shownAgain: () => has('reload') && !team.open.value,
  })
  if (has('location')) void mayLocate().then((may) => void (may || run('leave')))

  return reactive({
    loading,
    failed,
    reason,
    reload,
    has,
    order,
    ready,
    page,
    rules: photos.rules,
    team,
    confirmTeam: fee.follow,
    fee: fee.fee,
    isFeeFixed: fee.fixed,
    run,
    running,
    ended,
  })
}

export type ConstructionForm = ReturnType<typeof useConstruction>

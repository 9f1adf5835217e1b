import { reactive, ref } from 'vue'
import { getSubmitToken } from '@/api/install/construction'
import { readOrder } from '@/api/install/orders'
import { failureToast } from '@/shell/http'
import { session } from '@/shell/session'
import { useScreen } from '@/shell/screen/useScreen'
import { mayLocate } from './position'
import { hasPart, type FormDescription, type FormPage, type FramePart } from './description'
import { personAndPhotos } from './team/team'
import { useTeam } from './team/useTeam'
import { useEditedOrder } from './useEditedOrder'
import { useFee } from './useFee'
import { useFormActions } from './useFormActions'
import { useResultRequests } from './useResultRequests'
import { useTeamRules } from './useTeamRules'

/** The life of a construction form: opened, filled in, saved, paid, handed in, left. */
export function useConstruction(id: string, description: FormDescription) {
  const has = (part: FramePart) => hasPart(description, part)

  const edited = useEditedOrder((fresh) => {
    description.arrived?.(fresh)
    team.read()
  })
  const { order } = edited
  const photos = useTeamRules(() => order.value!, { tells: description.tellsRules })
  const team = useTeam(() => order.value!, photos, description.teamPolicy ?? personAndPhotos)
  const fee = useFee(id, () => (has('fee') ? order.value : undefined))

  const ready = ref(false)
  const page = ref<FormPage>('work')
  const record = useResultRequests(edited, photos, description, page)
  const { run, running, ended } = useFormActions(description, edited, record, fee, ready)

  async function read() {
    const found = readOrder(description.orderType, id)
    if (description.notLoaded) found.catch(failureToast(description.notLoaded))
    if (await edited.load(() => found)) void photos.load()
  }

  async function open() {
    if (has('token'))
      getSubmitToken(id)
        .then((token) => token?.data && session.set('orderTimeStamp', token.data))
        .catch(failureToast(''))
    await Promise.all([read(), team.loadRoles().catch(() => undefined)])
    if (!order.value) return
    await team.preset()
    edited.settle()
    ready.value = true
  }

  const screen = useScreen({
    load: () => (ready.value ? read() : open()).then(() => order.value),
    shownAgain: () => has('reload') && !team.open.value,
  })
  if (has('location')) void mayLocate().then((may) => void (may || run('leave')))

  return reactive({
    screen,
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

import { computed, onActivated, reactive, ref, watch } from 'vue'
import { getSubmitToken } from '@/api/install/construction'
import { readOrder } from '@/api/install/orders'
import { topOverlay } from '@/shell/back/overlays'
import { useBackKey } from '@/shell/back/useBackKey'
import { timesAsked } from '@/shell/bridge'
import { locate } from '@/shell/bridge/locate'
import { failureToast } from '@/shell/http'
import { busyNotice } from '@/shell/notice'
import { cameFrom } from '@/shell/router/navigation'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { useScreen, type Screen } from '@/shell/screen/useScreen'
import { session } from '@/shell/session'
import { usePhotoRules, type PhotoRules } from '../../photos/usePhotoRules'
import { useFee, type Fee } from '../fee/useFee'
import { personAndPhotos } from '../team/policies'
import { useTeam } from '../team/useTeam'
import { asFormOrder, type FormOrder } from './formOrder'
import type { FormPage, FormTable } from './formTable'
import { useEditedOrder, type EditedOrder } from './useEditedOrder'
import { useFormActions } from './useFormActions'

/** The parts of a form that its buttons work with. */
export interface FormParts {
  order: FormOrder
  table: FormTable
  edited: EditedOrder
  rules: PhotoRules
  fee: Fee
  /**
   * Waits for the latest reading of the order. If that has failed or could not be taken over, reads the order once more,
   * and fails if this does: a request with the old record would undo what others have changed, such as the visit's time.
   */
  upToDate: () => Promise<unknown>
  /** Whether the order has been loaded with all that the form needs; before that nothing is sent. */
  isReady: () => boolean
}

async function fetchToken(id: string) {
  const token = await getSubmitToken(id).catch(failureToast(''))
  if (token?.data) session.set('orderTimeStamp', token.data)
}

/** Loads the order of a construction form, keeps it up to date, and provides the form's parts and buttons. */
export function useConstructionForm(order: FormOrder, table: FormTable) {
  const screenState = useScreenState()
  const { id, orderType } = order.workOrderInfo
  const page = ref<FormPage>('work')
  const isReady = () => !!screen.data

  const edited = useEditedOrder(order, { replaced: adjust, workingFields: table.workingFields })
  const rules = usePhotoRules({ tells: table.tellsOfRules, businessType: table.businessType })
  const team = useTeam(order, rules, table.team ?? personAndPhotos)
  const fee = useFee(order, table.fee, table.showsFee)
  /** Whether the latest reading has come, and no open sheet has kept the form from taking it over. */
  let isCurrent = Promise.resolve(true)
  const upToDate = async () => (await isCurrent) || readAndLoadMore(takesRecord())
  const actions = useFormActions({ order, table, edited, rules, fee, upToDate, isReady })
  useBackKey(actions.back)
  if (!table.goesAnywhere) void locate().then((place) => place || actions.giveUp())

  function adjust() {
    table.adjust?.()
    team.read()
  }

  let timesShown = 0
  onActivated(() => timesShown++)

  /**
   * Follows each reading that has replaced the order. After a failure it follows the next reading, too, even if unsaved
   * entries have kept the order from being replaced. A record for which it fails is neither shown nor sent.
   */
  async function loadMore(isReplaced: boolean) {
    const before = timesShown
    const wasReady = isReady()
    void rules.load(order)
    const unmask = wasReady && table.loadMore && !screenState.left ? busyNotice() : undefined
    try {
      await table.loadMore?.()
    } catch (failure) {
      screen.data = undefined
      screen.failed = true
      throw failure
    } finally {
      // What `loadMore` has written counts as saved. But if the user has left the shown form and come back meanwhile,
      // no notice has kept him from typing, and the changes may be his.
      const mayHaveTyped = wasReady && before !== timesShown
      if (isReplaced && !mayHaveTyped) edited.markSaved()
      unmask?.()
    }
  }

  const read = async () => asFormOrder(await readOrder(orderType, id))
  /** What `timesAsked` was when the form was last shown. */
  let askedBefore = 0
  /** `takes`: the whole order may be replaced; otherwise only the visit and what the servers alone write. */
  function readAnew(takes: boolean) {
    // If the phone takes a photo or scans a code for the shown form meanwhile, that would be lost with its row, as would
    // what the user is entering in an open sheet.
    const isUnused = () => timesAsked() === askedBefore && !topOverlay()
    const reading = edited.reload(read, () => takes && (!isReady() || isUnused()))
    isCurrent = reading.then(
      (isReplaced) => isReplaced || (isReplaced === false && !topOverlay()),
      () => false,
    )
    return reading
  }

  async function readAndLoadMore(takes: boolean) {
    const isReplaced = await readAnew(takes)
    // `loadMore` is also due when an earlier refresh has failed meanwhile: that has taken the form off the screen.
    if (isReplaced || !isReady()) await loadMore(!!isReplaced)
    // `useScreen` knows nothing of a reading before a save, and would still say that former data are shown.
    screen.failed = false
  }

  async function open() {
    if (!table.needsNoToken) void fetchToken(id)
    team.findRoles()
    const isReplaced = await readAnew(true)
    if (isReplaced === undefined) return undefined
    await loadMore(isReplaced)
    return order
  }

  const takesRecord = () => !team.open.value && (table.reloads?.() ?? true)
  async function refresh() {
    const takes = takesRecord()
    askedBefore = timesAsked()
    const refreshed = readAndLoadMore(takes)
    // While the whole order may be replaced, every action waits, and is dropped only if `loadMore` fails. Where only
    // the visit can change, `upToDate` waits for it before each request: a way back `atOnce` isn't held up.
    if (takes)
      addPendingTask(
        screenState,
        refreshed.then(() => true, isReady),
      )
    await refreshed
    return order
  }

  const screen: Screen<FormOrder> = useScreen({
    load: () => (isReady() ? refresh() : open()),
    failed: table.texts.notLoaded,
    // After the detail the order is always read again: the visit may have been put off there, or the arrival signed.
    // While the first load still runs, no second one begins.
    shownAgain: () => (isReady() ? cameFrom(`/orderDetail/${id}`) || takesRecord() : !screen.loading),
  })

  // The user's roles decide the team and the person. The form is shown without waiting for them.
  watch(isReady, () => team.preset(edited.withoutEntry), { once: true })

  async function editTeam() {
    if (!table.mayEditTeam || (await table.mayEditTeam())) team.edit()
  }

  function confirmTeam() {
    table.teamConfirmed?.()
    fee.followTeam()
  }

  return reactive({
    order,
    screen,
    page,
    rules,
    team,
    editTeam,
    confirmTeam,
    fee,
    maySubmit: computed(() => {
      const { postFillWorkOrder, signType } = order
      return table.needsNoArrival || postFillWorkOrder === 1 || (!postFillWorkOrder && signType === 2)
    }),
    hasRemark: !table.hasNoRemark,
    ...actions,
  })
}

export type ConstructionForm = ReturnType<typeof useConstructionForm>

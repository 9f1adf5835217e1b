import { computed, onActivated, reactive, ref, watch } from 'vue'
import { getSubmitToken } from '@/api/install/construction'
import { readOrder } from '@/api/install/orders'
import { useBackKey } from '@/shell/back/useBackKey'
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

/** What the actions of a form work with. */
export interface FormParts {
  order: FormOrder
  table: FormTable
  edited: EditedOrder
  rules: PhotoRules
  fee: Fee
  /** Waits for a visit that may have changed on the detail, and fails without it: the former one would be sent back. */
  visitKnown: () => Promise<unknown>
  /** The order is complete: it can be shown and sent. */
  isReady: () => boolean
}

async function fetchToken(id: string) {
  const token = await getSubmitToken(id).catch(failureToast(''))
  if (token?.data) session.set('orderTimeStamp', token.data)
}

/** The life of a construction form. */
export function useConstructionForm(order: FormOrder, table: FormTable) {
  const screenState = useScreenState()
  const { id, orderType } = order.workOrderInfo
  const page = ref<FormPage>('work')
  const isReady = () => !!screen.data

  const edited = useEditedOrder(order, { replaced: adjust, workingFields: table.workingFields })
  const rules = usePhotoRules({ tells: table.tellsOfRules, businessType: table.businessType })
  const team = useTeam(order, rules, table.team ?? personAndPhotos)
  const fee = useFee(order, table.fee, table.showsFee)
  /** Whether the newest reading has come. */
  let visit = Promise.resolve(true)
  const visitKnown = async () => (await visit) || readAnew(false)
  const actions = useFormActions({ order, table, edited, rules, fee, visitKnown, isReady })
  useBackKey(actions.back)
  if (!table.goesAnywhere) void locate().then((place) => place || actions.giveUp())

  function adjust() {
    table.adjust?.()
    team.read()
  }

  let visits = 0
  onActivated(() => visits++)

  /** What follows each reading of the order. A record that it fails on is neither shown nor sent. */
  async function loadMore() {
    const thisVisit = visits
    void rules.load(order)
    const unmask = isReady() && table.loadMore && !screenState.left ? busyNotice() : undefined
    try {
      await table.loadMore?.()
    } catch (failure) {
      screen.data = undefined
      throw failure
    } finally {
      // Nothing covers a form to which the user has returned meanwhile: he may have entered something.
      if (thisVisit === visits) edited.markSaved()
      unmask?.()
    }
  }

  const read = async () => asFormOrder(await readOrder(orderType, id))
  function readAnew(takes: boolean) {
    const reading = edited.reload(read, takes)
    visit = reading.then(
      () => true,
      () => false,
    )
    return reading
  }

  async function open() {
    if (!table.needsNoToken) void fetchToken(id)
    if ((await readAnew(true)) === undefined) return undefined
    await loadMore()
    return order
  }

  const takesRecord = () => !team.open.value && (table.reloads?.() ?? true)
  async function refresh() {
    const takes = takesRecord()
    // An earlier refresh that fails meanwhile takes the form away; it comes back with all that it needs.
    const refreshed = readAnew(takes).then((isReplaced) =>
      isReplaced || !isReady() ? loadMore() : undefined,
    )
    // Where only the visit can change, the way back needn't wait for it. Only a failed `loadMore` stops an action.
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
    // On the detail the visit may have been put off, or the arrival signed. A first load that still runs goes on alone.
    shownAgain: () => (isReady() ? cameFrom(`/orderDetail/${id}`) || takesRecord() : !screen.loading),
  })

  // The form doesn't wait for the roles: what they settle comes when they do.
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

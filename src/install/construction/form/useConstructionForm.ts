import { computed, reactive, ref, watch, type Ref } from 'vue'
import { busyNotice } from '@/shell/notice'
import { cameFrom } from '@/shell/router/navigation'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { useScreen, type Screen } from '@/shell/screen/useScreen'
import { usePhotoRules, type PhotoRules } from '../../photos/usePhotoRules'
import { useFee, type Fee } from '../fee/useFee'
import { personAndPhotos } from '../team/policies'
import { useTeam } from '../team/useTeam'
import { kindOf, type FormKind } from './kinds'
import { useOpenedOrder, type FormOrder } from './openedOrder'
import type { FormPage, FormSteps } from './steps'
import { useEditedOrder, type EditedOrder } from './useEditedOrder'
import { useFormActions } from './useFormActions'

/** What the actions of a form work with. */
export interface FormParts {
  order: FormOrder
  kind: FormKind
  steps: FormSteps
  edited: EditedOrder
  rules: PhotoRules
  fee: Fee
  page: Ref<FormPage>
  /** The order is complete: it can be shown and sent. */
  ready: Readonly<Ref<boolean>>
}

/** The life of a construction form, from the moment in which its order is there. */
export function useConstructionForm(steps: FormSteps) {
  const { order, read, onBack } = useOpenedOrder()
  const screenState = useScreenState()
  const kind = kindOf(order.workOrderInfo.orderType)
  const page = ref<FormPage>('work')
  const ready = computed(() => !!screen.data)

  const edited = useEditedOrder(order, { replaced: adjust, workingFields: steps.workingFields })
  const rules = usePhotoRules({ tells: kind.tellsOfRules, businessType: steps.businessType })
  const team = useTeam(order, rules, steps.team ?? personAndPhotos)
  const fee = useFee(order, kind.fee, steps.showsFee)
  const actions = useFormActions({ order, kind, steps, edited, rules, fee, page, ready })
  onBack(actions.back)

  function adjust() {
    steps.adjust?.()
    team.read()
  }

  /** What follows each reading of the order. A record that it fails on is neither shown nor sent. */
  async function loadMore() {
    void rules.load(order)
    const unmask = ready.value && steps.loadMore ? busyNotice() : undefined
    try {
      await steps.loadMore?.()
    } catch (failure) {
      screen.data = undefined
      throw failure
    } finally {
      edited.markSaved()
      unmask?.()
    }
  }

  let opening = true
  const screen: Screen<FormOrder> = useScreen({
    async load() {
      if (opening) adjust()
      else if (!(await edited.reload(read)) && ready.value) return screen.data
      opening = false
      const loading = loadMore()
      if (ready.value)
        addPendingTask(
          screenState,
          loading.then(() => true).catch(() => false),
        )
      await loading
      return order
    },
    failed: kind.texts.notLoaded,
    shownAgain: () =>
      kind.reloads && !team.open.value && !(kind.noReloadAfter && cameFrom(kind.noReloadAfter)),
  })

  // The form doesn't wait for the roles: what they settle comes when they do.
  watch(ready, () => team.preset(edited.withoutEntry), { once: true })

  async function editTeam() {
    if (!steps.mayEditTeam || (await steps.mayEditTeam())) team.edit()
  }

  function confirmTeam() {
    steps.teamConfirmed?.()
    fee.followTeam()
  }

  return reactive({
    order,
    kind,
    screen,
    page,
    rules,
    team,
    editTeam,
    confirmTeam,
    fee,
    ...actions,
  })
}

export type ConstructionForm = ReturnType<typeof useConstructionForm>

import { useRoute } from 'vue-router'
import type { FinanceOrder } from '@/api/finance/orders'
import { recordAfterLoan, recordBeforeLoan, type RecordRequest } from '@/api/finance/visitRecord'
import { bridge } from '@/shell/bridge'
import { useScreenState } from '@/shell/screen/screenState'
import { stopped, waitForPendingTasks } from '@/shell/screen/useAction'
import { saveInTurn, storedOrder, storeOrder, useOrderSource } from '../orderSource'
import { writeAfterLoan, writeBeforeLoan } from '../record/entries'
import { appStore } from '../store'
import { useFinanceOrder } from '../useFinanceOrder'
import { forSending, joinFiles } from './fileGroups'
import { askForCopy, registerMadeFiles, withCopy } from './offlineCopy'
import { useCorrection } from './useCorrection'
import { useDraft } from './useDraft'
import { variants, type Variant } from './variants'

/** A visit on a result screen or a recorder's form: loaded from the servers or the phone, edited, and saved there. */
export function useVisit(id: string) {
  const variant: Variant = variants[useRoute().name as keyof typeof variants]
  const correction = useCorrection(variant)
  const source = useOrderSource()
  const screenState = useScreenState()
  const { draft, entries, files, fees, take, saving } = useDraft(id, variant, correction.onlyFees)
  let begun = false
  /** The servers' order, while the phone's copy is laid over it. */
  let underCopy: FinanceOrder | undefined

  async function load(): Promise<FinanceOrder | undefined> {
    if (!begun && !variant.offline) fees.lookUpRights()
    begun = true
    if (variant.takesCopy && draft.copy === undefined) {
      const copy = await askForCopy()
      // A correction of the fees alone saves no record: the copy stays on the phone until a whole result is saved.
      draft.copy = correction.onlyFees ? null : copy
    }
    const order = await source.load(id)
    if (!order || !draft.copy || draft.holdsCopy) return order
    const worked = withCopy(order, draft.copy)
    await registerMadeFiles(worked.resourceModule!, id)
    underCopy = order
    return worked
  }

  const screen = useFinanceOrder(id, {
    titled: true,
    watermark: true,
    shownAgain: true,
    load,
    loaded(order) {
      take(order, underCopy)
      draft.holdsCopy ||= !!underCopy
      underCopy = undefined
      appStore.updateRejectInfo(order.recordModule.rejectInfo ?? [])
    },
  })

  const record = (order: FinanceOrder) =>
    variant.beforeLoan ? writeBeforeLoan(entries, order) : writeAfterLoan(entries, order, variant)

  /** Saves the visit to the servers. `more` overrides fields of the request, for example to hand the result in. */
  const post = (more?: Partial<RecordRequest>): Promise<void> =>
    saveInTurn(id, async () => {
      // After this save the phone deletes its copy, so the servers must have all of the copy's files.
      if (draft.holdsCopy && !(await registerMadeFiles(joinFiles(files, variant), id))) throw stopped
      const feeInfo = await fees.feePart()
      // A save that locks the entries closes the page: photos that the phone has handed over meanwhile must go with it.
      if (screenState.frozen) await waitForPendingTasks(screenState)
      const order = screen.data!
      const { appCode, customerId } = order.basicModule.basicInfo
      const request: RecordRequest = {
        orderType: config.ORDERTYPECODE_FINANCIALORDER,
        workOrderId: id,
        appCode,
        subjectCode: order.recordModule.subjectCode,
        tripMode: fees.mode,
        ifPass: false,
        recordInfo: record(order),
        feeInfo,
        resourceList: joinFiles(files, variant).map(forSending),
        ...more,
      }
      const saved = saving()
      await (variant.beforeLoan ? recordBeforeLoan(request) : recordAfterLoan({ ...request, customerId }))
      saved()
      if (draft.holdsCopy) bridge.confirmUpdateSucceed()
    })

  /** Saves the visit to the phone's store. A notice says whether that succeeded. */
  function store(): boolean {
    const order = storedOrder(id)
    // The phone has deleted the order meanwhile: it would accept this save and lose it.
    if (!order) return false
    const answers = record(screen.data!)
    const saved = saving()
    const taken = storeOrder({
      ...order,
      recordModule: {
        ...order.recordModule,
        addressType: answers.addressType,
        recordJson: JSON.stringify(answers),
        onSiteInquiryJson: answers.onSiteInquiry ? JSON.stringify(answers.onSiteInquiry) : undefined,
      },
      ...(variant.isResult && { resourceModule: joinFiles(files, variant) }),
    })
    if (taken) saved()
    return taken
  }

  return { id, variant, correction, screen, entries, files, fees, post, store }
}

export type Visit = ReturnType<typeof useVisit>

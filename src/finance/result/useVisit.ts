import { useRoute } from 'vue-router'
import { until } from '@vueuse/core'
import type { FinanceOrder } from '@/api/finance/orders'
import { recordAfterLoan, recordBeforeLoan, type RecordRequest } from '@/api/finance/visitRecord'
import { bridge } from '@/shell/bridge'
import { useScreenState } from '@/shell/screen/screenState'
import { stopped } from '@/shell/screen/useAction'
import { awaitedByLoads, storeOrder, useOrderSource } from '../orderSource'
import { writeAfterLoan, writeBeforeLoan } from '../record/entries'
import { appStore } from '../store'
import { useFinanceOrder } from '../useFinanceOrder'
import { forSending, joinFiles } from './fileGroups'
import { askForCopy, registerMadeFiles, withCopy } from './offlineCopy'
import { useDraft } from './useDraft'
import { variants, type Variant } from './variants'

/** By order: a result's save that waits for its screen's reading. A form that read earlier would undo it. */
const comingSaves = new Map<string, Promise<unknown>>()

/** A visit as the result screens and the forms have it: read from its source, edited, and written back. */
export function useVisit(id: string) {
  const variant: Variant = variants[useRoute().name as keyof typeof variants]
  const source = useOrderSource()
  const screenState = useScreenState()
  const draft = useDraft(id, variant)
  const { entries, files, fees, leaveBehind } = draft
  let begun = false
  /** Undefined until the phone has told. */
  let copy: FinanceOrder | null | undefined = variant.takesCopy ? undefined : null
  /** The servers' order, while the copy is laid over it. */
  let underCopy: FinanceOrder | undefined

  async function load(): Promise<FinanceOrder | undefined> {
    if (!begun && !variant.offline) fees.lookUpRights()
    begun = true
    if (copy === undefined) copy = await askForCopy()
    if (!variant.isResult) await comingSaves.get(id)
    const order = await source.load(id)
    if (!order || !copy || screen.data) return order
    const worked = withCopy(order, copy)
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
      if (screenState.left && !variant.isResult) return
      draft.take(order, underCopy)
      underCopy = undefined
      appStore.updateRejectInfo(order.recordModule.rejectInfo ?? [])
    },
  })

  /** The recorder's form may have saved the record meanwhile; what is shown must not be written over that. */
  function saveOnceUpToDate(save: () => Promise<void>): Promise<void> {
    if (screen.failed) void screen.reload()
    const saving = until(() => screen.loading)
      .toBe(false)
      .then(() => (screen.failed ? undefined : awaitedByLoads(id, save())))
    comingSaves.set(id, saving)
    return saving
  }

  const record = (order: FinanceOrder) =>
    variant.beforeLoan ? writeBeforeLoan(entries, order) : writeAfterLoan(entries, order, variant)

  /** To the servers, as a plain save unless `more` says otherwise. */
  async function post(more?: Partial<RecordRequest>): Promise<void> {
    // The phone gives its copy up after this save, so no file of it may be missing.
    if (copy && !(await registerMadeFiles(joinFiles(files, variant), id))) throw stopped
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
      feeInfo: fees.feePart(),
      resourceList: joinFiles(files, variant).map(forSending),
      ...more,
    }
    const saved = draft.saving()
    await (variant.beforeLoan ? recordBeforeLoan(request) : recordAfterLoan({ ...request, customerId }))
    saved()
    if (copy) bridge.confirmUpdateSucceed()
  }

  /** Into the phone's store; tells the user how it went. */
  function store(): boolean {
    const order = screen.data!
    const answers = record(order)
    const saved = draft.saving()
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

  return { id, variant, screen, entries, files, fees, saveOnceUpToDate, post, store, leaveBehind }
}

export type Visit = ReturnType<typeof useVisit>

import { until } from '@vueuse/core'
import { getCurrentScope, onScopeDispose, reactive } from 'vue'
import type { ResourceItem } from '@/api/resource'
import { unlimited, type RuleItem } from '@/api/rules'
import type { ProviderCode } from '@/api/providers'
import { ApiFailure } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { session } from '@/shell/session'
import { reportUncaught } from '@/shell/util/reportUncaught'
import { EmptyAnswer, findAttachmentRule, type AttachmentRule } from './ruleLookup'

interface RuleOptions {
  /** Code of the rule type. */
  ruleType: string
  /** The stage under which the order keeps the files. */
  sourceType: number
  /** The record whose fields decide which rule applies. */
  parameter: () => object
  orderId: () => string | undefined
  /** The part of the order to which the files belong, where several have rules of their own. */
  goodsDetailId?: () => string | undefined
  /** Whose rules apply when the login names no provider. */
  provider?: ProviderCode
  /** Whose rules apply, whatever the login says. */
  orgCode?: string
  /**
   * What becomes of the files when the order has changed and the rules have been asked again. `keep`: they stay as
   * long as the same rule applies. `move`: they move to the new rule's items of the same name. `drop`: they go.
   */
  files?: 'keep' | 'move' | 'drop'
  /** The screen's buttons wait for the rule: there an empty answer has failed, and can be asked again. */
  needsAnswer?: boolean
  /** Milliseconds of quiet before the rules are asked: for records that change with every letter. */
  delay?: number
  /** Told at every change, with nothing when no rule applies. */
  onRule?: (ruleTypeCode: string | null) => void
}

/**
 * How the newest question to the rule service stands. `retrying`: it follows one that failed. `silent`: the service
 * had nothing to say. That is no failure: asking again would not help.
 */
type SlotState = 'waiting' | 'known' | 'failed' | 'retrying' | 'silent'

/** How many files an item must have. One that takes no kind of file has no place for any. */
export const leastOf = ({ minNum = 0, ResourceType }: RuleItem) =>
  ResourceType?.length && minNum !== unlimited ? minNum : 0

/** Nobody could tell what is wanted, and no later question has been answered. */
export const lacksAnswer = ({ state }: Pick<AttachmentSlot, 'state'>) =>
  state === 'failed' || state === 'retrying'

/** Whether there is something to show: what is wanted, or that nobody could tell. */
export const isShown = (slot: Pick<AttachmentSlot, 'rule' | 'state'>) =>
  lacksAnswer(slot) || !!slot.rule?.remark || !!slot.rule?.items.length

/** Which files the rules want for this order, and the files themselves. `<AttachmentCards>` shows it. */
export function useAttachmentRule(options: RuleOptions) {
  const { ruleType, sourceType, parameter, orderId, goodsDetailId, provider = '', files = 'keep' } = options
  const slot = reactive({
    state: 'waiting' as SlotState,
    /** The newest that was found out: null when no rule applies, nothing before the first answer. */
    rule: undefined as AttachmentRule | null | undefined,
    /** Each file names its item; those whose item the rule doesn't have are neither shown nor collected. */
    files: [] as ResourceItem[],
  })

  const belongsHere = (file: ResourceItem) =>
    file.sourceType === sourceType && (!goodsDetailId || file.goodsDetailId === goodsDetailId())

  function take(found: AttachmentRule | null, repeated: boolean) {
    const isSame = !!found && found.ruleName === slot.rule?.ruleName
    if (isSame && files === 'keep') return
    if (slot.rule !== undefined && files !== 'move' && !repeated) slot.files = []
    const [first] = found?.items ?? []
    if (first) for (const file of slot.files) file.resourceName ||= first.resourceName
    slot.rule = found
    options.onRule?.(found?.ruleTypeCode ?? null)
  }

  const find = latest(findAttachmentRule)
  let timer: ReturnType<typeof setTimeout> | undefined
  /** Asks what is still held back. */
  let askNow: (() => void) | undefined
  if (getCurrentScope()) onScopeDispose(() => clearTimeout(timer))

  async function answered(): Promise<boolean> {
    await until(() => slot.state === 'waiting' || slot.state === 'retrying').toBe(false)
    return slot.state === 'known'
  }

  /** Waits for the newest answer, and tells whether it says which rule applies. The quiet before it is cut short. */
  function settled(): Promise<boolean> {
    askNow?.()
    return answered()
  }

  async function lookUp(repeated: boolean) {
    const orgCode = options.orgCode ?? (session.get('serviceProviderCode') || provider)
    try {
      take(await find({ orgCode, ruleType, parameter }), repeated)
      slot.state = 'known'
    } catch (failure) {
      const isEmpty = failure instanceof EmptyAnswer
      slot.state = isEmpty && !options.needsAnswer ? 'silent' : 'failed'
      if (!isEmpty && !(failure instanceof ApiFailure)) reportUncaught(failure)
    }
  }

  function ask(repeated: boolean): Promise<boolean> {
    clearTimeout(timer)
    find.forget()
    slot.state = lacksAnswer(slot) ? 'retrying' : 'waiting'
    askNow = () => {
      clearTimeout(timer)
      askNow = undefined
      void lookUp(repeated)
    }
    timer = setTimeout(askNow, options.delay ?? 0)
    return answered()
  }

  /** Finds out what is wanted now. Given the files of a newly loaded order, even an empty list, it starts afresh. */
  function load(loaded?: ResourceItem[] | null): Promise<boolean> {
    if (loaded) {
      slot.rule = undefined
      slot.files = loaded.filter(belongsHere)
    }
    return ask(false)
  }

  /** Asks once more after a failure. The photos taken meanwhile move to the items of the same name. */
  const retry = () => ask(true)

  /** A file that has just been added, as the order keeps it. */
  function stamp(item: RuleItem, file: ResourceItem) {
    const { name: resourceName, remark } = item
    file.workOrderId = orderId()
    file.resourceName = resourceName
    file.resourceId = file.id
    file.sourceType = sourceType
    file.remark = remark
    if (goodsDetailId) file.goodsDetailId = goodsDetailId()
  }

  const filesOf = (item: RuleItem) =>
    slot.files.filter(({ resourceName }) => resourceName === item.resourceName)
  const lacksFiles = (item: RuleItem) => filesOf(item).length < leastOf(item)

  /** The files in the order of the items, and what the first item with too few asks for. */
  function collect() {
    const items = slot.rule?.items ?? []
    const short = items.find(lacksFiles)
    return {
      files: slot.rule === undefined ? slot.files : items.flatMap(filesOf),
      wrong: short && `${short.resourceName}数量要求为${short.resourceNumStr || short.minNum}张，请上传`,
    }
  }

  return Object.assign(slot, { load, retry, settled, stamp, filesOf, lacksFiles, collect })
}

export type AttachmentSlot = ReturnType<typeof useAttachmentRule>

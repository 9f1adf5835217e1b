import { until } from '@vueuse/core'
import { getCurrentScope, onScopeDispose, reactive } from 'vue'
import type { ResourceItem } from '@/api/resource'
import { unlimited, type RuleItem } from '@/api/rules'
import type { ProviderCode } from '@/api/providers'
import { ApiFailure } from '@/shell/http'
import { tellBeforeSending } from '@/shell/screen/useAction'
import { latest } from '@/shell/util/latest'
import { session } from '@/shell/session'
import { reportUncaught } from '@/shell/util/reportUncaught'
import { EmptyAnswer, findAttachmentRule, type AttachmentRule } from './ruleLookup'

interface RuleOptions {
  /** Code of the rule type. */
  ruleType: string
  /** The stage of the order's work to which the files belong, as the servers number it. */
  sourceType: number
  /** The record whose fields decide which rule applies. */
  parameter: () => object
  orderId: () => string | undefined
  /** For an order whose parts, such as its subjects, have a rule each: the part to which these files belong. */
  goodsDetailId?: () => string | undefined
  /** The provider whose rules apply when the login names none. */
  provider?: ProviderCode
  /** The provider whose rules apply, whatever the login says. */
  orgCode?: string
  /**
   * What happens to the files when the order has changed and the rules have been looked up again. `keep`: they go with
   * their rule, and come back with it. `move`: they also move to the new rule's items of the same name.
   */
  files?: 'keep' | 'move'
  /** For a screen whose buttons wait for the rule: an empty answer counts as a failure, so the user can try again. */
  needsAnswer?: boolean
  /** Milliseconds without a change before the rules are looked up, for records that change with every letter. */
  delay?: number
  /** Called whenever the rule may have changed; with null when none applies. */
  onRule?: (ruleTypeCode: string | null) => void
}

/**
 * The state of the newest request to the rule service. `retrying`: it follows a failed one. `silent`: the answer was
 * empty, which is no failure, since asking again would not help.
 */
type SlotState = 'waiting' | 'known' | 'failed' | 'retrying' | 'silent'

/** How many files an item must have: none when it allows no type of file, since then nobody can add one. */
export const leastOf = ({ minNum = 0, ResourceType }: RuleItem) =>
  ResourceType?.length && minNum !== unlimited ? minNum : 0

/** Whether a lookup has failed, and no later one has been answered. */
export const lacksAnswer = ({ state }: Pick<AttachmentSlot, 'state'>) =>
  state === 'failed' || state === 'retrying'

/** Whether there is something to show: a remark, items, or the link that repeats a failed lookup. */
export const isShown = (slot: Pick<AttachmentSlot, 'rule' | 'state'>) =>
  lacksAnswer(slot) || !!slot.rule?.remark || !!slot.rule?.items.length

/** Tells a user who is just sending the form that files have gone with their rule. */
const tellLoss = () => tellBeforeSending('附件要求已更新，请确认附件后重试')

/** Which files the rules require for an order, and the files added so far. `<AttachmentCards>` shows both. */
export function useAttachmentRule(options: RuleOptions) {
  const { ruleType, sourceType, parameter, orderId, goodsDetailId, provider = '', files = 'keep' } = options
  const slot = reactive({
    state: 'waiting' as SlotState,
    /** The rule of the newest answer: null when none applies, undefined before the first answer. */
    rule: undefined as AttachmentRule | null | undefined,
    /** A file's `resourceName` names its item; files whose item the rule lacks are neither shown nor collected. */
    files: [] as ResourceItem[],
  })

  const belongsHere = (file: ResourceItem) =>
    file.sourceType === sourceType && (!goodsDetailId || file.goodsDetailId === goodsDetailId())

  /** The files that are removed if another rule applies: those that were there when it was asked for. */
  let outdated: ResourceItem[] = []
  /** The files that each rule had when another one replaced it. */
  const replaced = new Map<string | undefined, ResourceItem[]>()

  function take(found: AttachmentRule | null) {
    const isSame = !!found && found.ruleName === slot.rule?.ruleName
    if (isSame && files === 'keep') return
    const shown = slot.rule === undefined ? [] : collect().files
    if (slot.rule !== undefined && files !== 'move') {
      replaced.set(slot.rule?.ruleName, slot.files)
      const added = slot.files.filter((file) => !outdated.includes(file))
      slot.files = [...new Set([...added, ...(replaced.get(found?.ruleName) ?? [])])]
    }
    const [first] = found?.items ?? []
    // A stored file that names no item belongs to the first.
    if (first) for (const file of slot.files) file.resourceName ||= first.resourceName
    slot.rule = found
    const left = collect().files
    if (shown.some((file) => !left.includes(file))) tellLoss()
    options.onRule?.(found?.ruleTypeCode ?? null)
  }

  const find = latest(findAttachmentRule)
  let timer: ReturnType<typeof setTimeout> | undefined
  /** Sends a lookup that still waits for the end of its `delay`. */
  let askNow: (() => void) | undefined
  if (getCurrentScope()) onScopeDispose(() => clearTimeout(timer))

  async function answered(): Promise<boolean> {
    await until(() => slot.state === 'waiting' || slot.state === 'retrying').toBe(false)
    return slot.state === 'known'
  }

  /** Sends a delayed lookup at once and waits for the newest answer. False when the rule is still unknown then. */
  function settled(): Promise<boolean> {
    askNow?.()
    return answered()
  }

  async function lookUp() {
    const orgCode = options.orgCode ?? (session.get('serviceProviderCode') || provider)
    try {
      take(await find({ orgCode, ruleType, parameter }))
      slot.state = 'known'
    } catch (failure) {
      const isEmpty = failure instanceof EmptyAnswer
      slot.state = isEmpty && !options.needsAnswer ? 'silent' : 'failed'
      if (!isEmpty && !(failure instanceof ApiFailure)) reportUncaught(failure)
    }
  }

  function ask(): Promise<boolean> {
    clearTimeout(timer)
    find.forget()
    slot.state = lacksAnswer(slot) ? 'retrying' : 'waiting'
    askNow = () => {
      clearTimeout(timer)
      askNow = undefined
      void lookUp()
    }
    timer = setTimeout(askNow, options.delay ?? 0)
    return answered()
  }

  /** Looks the rule up. The files of a newly loaded order, even an empty list, replace all that were there. */
  function load(loaded?: ResourceItem[] | null): Promise<boolean> {
    if (loaded) {
      replaced.clear()
      slot.rule = undefined
      slot.files = loaded.filter(belongsHere)
    }
    // With `keep`, each letter of a text may begin another lookup: files that were added since the first one stay.
    if (slot.state === 'known') outdated = [...slot.files]
    return ask()
  }

  /**
   * Shows another list of files, for a choice that has files of its own, and looks the rule up. The former list stays as it
   * is, and gets the photos that are still being stored for it.
   */
  function exchange(list: ResourceItem[]): Promise<boolean> {
    const asked = load(list)
    slot.files = list
    return asked
  }

  /** Repeats a failed lookup. Files that were added meanwhile are kept: they move to the items of the same name. */
  function retry(): Promise<boolean> {
    outdated = []
    return ask()
  }

  /** Fills in what the order's record must say of a file that has just been added. */
  function stamp(item: RuleItem, file: ResourceItem) {
    const { name: resourceName, remark } = item
    file.workOrderId = orderId()
    file.resourceName = resourceName
    file.resourceId = file.id
    file.sourceType = sourceType
    file.remark = remark
    if (goodsDetailId) file.goodsDetailId = goodsDetailId()
    // Its item may have gone while it was on its way.
    if (!collect().files.includes(file)) tellLoss()
  }

  const filesOf = (item: RuleItem) =>
    slot.files.filter(({ resourceName }) => resourceName === item.resourceName)
  const lacksFiles = (item: RuleItem) => filesOf(item).length < leastOf(item)

  /** The files in the order of the items. `wrong` is the notice for the first item with too few files. */
  function collect() {
    const items = slot.rule?.items ?? []
    const short = items.find(lacksFiles)
    return {
      // Items of the same name share their files.
      files: slot.rule === undefined ? slot.files : [...new Set(items.flatMap(filesOf))],
      wrong: short && `${short.resourceName}数量要求为${short.resourceNumStr || short.minNum}张，请上传`,
    }
  }

  return Object.assign(slot, { load, exchange, retry, settled, stamp, filesOf, lacksFiles, collect })
}

export type AttachmentSlot = ReturnType<typeof useAttachmentRule>

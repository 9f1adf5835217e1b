import { until } from '@vueuse/core'
import { getCurrentScope, onScopeDispose, reactive } from 'vue'
import type { ResourceItem } from '@/api/resource'
import { unlimited, type FilledItem } from '@/api/rules'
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
  /** Milliseconds of quiet before the rules are asked: for records that change with every letter. */
  delay?: number
  /** Told at every change, with nothing when no rule applies. */
  onRule?: (ruleTypeCode: string | null) => void
}

const idOf = (file: ResourceItem) => file.resourceId ?? file.id ?? file.url
const each = (files: ResourceItem[]) => [...new Map(files.map((file) => [idOf(file), file])).values()]
const filesIn = (items: FilledItem[] = []) => items.flatMap(({ resourceInfo }) => resourceInfo)

/** The files find the items of their name; those without a name belong to the first one. */
function handOut(items: FilledItem[], files: ResourceItem[]): void {
  for (const file of files) {
    file.resourceName ||= items[0]?.resourceName
    items.find(({ resourceName }) => resourceName === file.resourceName)?.resourceInfo.push(file)
  }
}

/** What the first item with too few files asks for. */
function tooFew(items: FilledItem[]): string | undefined {
  const item = items.find(
    ({ minNum = 0, resourceInfo }) => minNum !== unlimited && resourceInfo.length < minNum,
  )
  return item && `${item.resourceName}数量要求为${item.resourceNumStr || item.minNum}张，请上传`
}

/** Whether there is something to show: what is wanted, or that nobody could tell. */
export const isShown = ({ rule, failed }: Pick<AttachmentSlot, 'rule' | 'failed'>) =>
  failed || !!rule?.remark || !!rule?.items.length

/** Which files the rules want for this order, and the files themselves. `<AttachmentCards>` shows it. */
export function useAttachmentRule(options: RuleOptions) {
  const { ruleType, sourceType, parameter, orderId, goodsDetailId, provider = '', files = 'keep' } = options
  const slot = reactive({
    rule: undefined as AttachmentRule | undefined,
    /** The rules have been found out since they were last asked for; not while that fails. */
    answered: false,
    asking: false,
    failed: false,
    /** The rule service had nothing to say. That is no failure: asking again would not help. */
    empty: false,
  })
  /** Files that the order had when it was loaded, until an answer has placed them. */
  let stored: ResourceItem[] | undefined
  /** Files to which the present rule gives no place. */
  let homeless: ResourceItem[] = []

  const belongsHere = (file: ResourceItem) =>
    file.sourceType === sourceType && (!goodsDetailId || file.goodsDetailId === goodsDetailId())
  const ofThisOrder = (file: ResourceItem) => (file.workOrderId ?? '') === (orderId() ?? '')

  function take(found: AttachmentRule | undefined) {
    slot.answered = true
    const isSame = !!found && found.ruleName === slot.rule?.ruleName
    if (isSame && files === 'keep' && !stored) return
    const stays = files === 'move' || (files === 'keep' && isSame)
    const held = stays ? [...homeless, ...filesIn(slot.rule?.items)].filter(ofThisOrder) : []
    const all = each([...(stored ?? []), ...held])
    stored = undefined
    if (found) handOut(found.items, all)
    const placed = new Set(filesIn(found?.items))
    homeless = all.filter((file) => !placed.has(file))
    slot.rule = found
    options.onRule?.(found?.ruleTypeCode ?? null)
  }

  const find = latest(findAttachmentRule)
  let timer: ReturnType<typeof setTimeout> | undefined
  if (getCurrentScope()) onScopeDispose(() => clearTimeout(timer))

  function note(failure: unknown) {
    if (failure instanceof EmptyAnswer) return void (slot.empty = true)
    slot.failed = true
    if (!(failure instanceof ApiFailure)) reportUncaught(failure)
  }

  /** Waits for the newest lookup, and tells whether it has found out which rule applies. */
  async function settled(): Promise<boolean> {
    await until(() => slot.asking).toBe(false)
    return !slot.failed && !slot.empty
  }

  /** The order has changed a little: finds out whether another rule applies now. Tells whether that succeeded. */
  function reload(): Promise<boolean> {
    clearTimeout(timer)
    find.forget()
    Object.assign(slot, { asking: true, failed: false, empty: false })
    timer = setTimeout(() => {
      const orgCode = options.orgCode ?? (session.get('serviceProviderCode') || provider)
      void find({ orgCode, ruleType, parameter })
        .then(take)
        .catch(note)
        .then(() => (slot.asking = false))
    }, options.delay ?? 0)
    return settled()
  }

  /** Finds out what is needed, for an order that has been loaded with these files or has changed altogether. */
  function load(loaded?: ResourceItem[] | null): Promise<boolean> {
    if (loaded) stored = loaded.filter(belongsHere)
    slot.answered = false
    return reload()
  }

  /** A file that has just been added, as the order keeps it. */
  function stamp(item: FilledItem, file: ResourceItem) {
    const { name: resourceName, remark } = item
    Object.assign(file, { workOrderId: orderId(), resourceName, resourceId: file.id, sourceType, remark })
    if (goodsDetailId) file.goodsDetailId = goodsDetailId()
  }

  /** The files in the order of the items, and what is wrong when one has too few. */
  const collect = () => ({
    files: each([...filesIn(slot.rule?.items), ...(stored ?? [])]),
    wrong: tooFew(slot.rule?.items ?? []),
  })

  return Object.assign(slot, { load, reload, settled, collect, stamp, unplaced: () => homeless })
}

export type AttachmentSlot = ReturnType<typeof useAttachmentRule>

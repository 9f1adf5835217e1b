import { computed, reactive, ref } from 'vue'
import { addFeeApply } from '@/api/fees'
import {
  computeFee,
  getFeesettlementMethod,
  getStoredFee,
  type RuledApplication,
  type RuleItem,
} from '@/api/general/feeRules'
import type { Person } from '@/api/people'
import { Provider } from '@/api/providers'
import { nothingFound } from '@/components/pickers/texts'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { firstFailure } from '@/shell/screen/checks'
import { backOne } from '@/shell/screen/exits'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import { session } from '@/shell/session'
import { latest } from '@/shell/util/latest'
import { isMissing, sentAmount } from './amount'
import { describedFields, sentFields, storedFields, wrongField, type FieldInfo } from './fields'
import { appStore } from './store'

interface Opening {
  id: string
  /** A stored application is shown. */
  edit: boolean
  feeItemId: string
  feeId: string
}

/** The type of fee items that are deducted instead of paid. */
const deduction = 'FeeType004'

/** A fee application under the order's fee rule, which gives the amount and the supplementary fields. */
export function useRuledFee({ id: workOrderId, edit, feeItemId, feeId }: Opening) {
  const fee = reactive<RuledApplication>({
    version: '2.0',
    id: '',
    feeItemId: '',
    feeItemName: '',
    workOrderId,
    applyReason: '',
    applyWorkStatus: null,
    applyFee: null,
    payeeCode: '',
    payeeName: '',
    ruleActionLogId: '',
    computeModeName: '',
    dynamicFormJson: '',
    settleMethod: null,
  })
  const fields = ref<FieldInfo[]>([])
  const amount = reactive({
    feeValueEdit: true,
    ifMinus: false,
    computing: false,
    /** The rule has given no answer for the chosen item. */
    unknown: false,
  })
  const settles = () => (session.get('serviceProviderCode') || Provider.charging) === Provider.charging
  /** The chosen fee item; undefined for a stored application. */
  let item: RuleItem | undefined

  const askRule = latest(computeFee)
  /** `again`: for the same item. An amount that was typed meanwhile stays if the rule lets the user set it. */
  async function compute({ again = false } = {}) {
    amount.computing = true
    const answer = await askRule(fee).catch(failureToast(''))
    if (answer === null) toast(nothingFound)
    amount.computing = false
    amount.unknown = !answer
    fields.value = describedFields(answer?.actionLists)
    // Without an answer the user's amount goes out alone, with nothing of an earlier item's rule.
    const { computeModeName = '', workStatus = null, ruleLogId = '' } = answer ?? {}
    fee.computeModeName = computeModeName
    fee.applyWorkStatus = workStatus
    fee.ruleActionLogId = ruleLogId
    if (answer) amount.feeValueEdit = answer.feeValueFrom === 1
    if (item) amount.ifMinus = item.feeTypeCode === deduction && amount.feeValueEdit
    const isTyped = again && amount.feeValueEdit && !isMissing(fee.applyFee)
    if (!isTyped) fee.applyFee = answer?.feeCalculateResult ?? null
  }

  function selectFeeItem(chosen: RuleItem) {
    item = chosen
    fee.feeItemId = chosen.id
    fee.feeItemName = chosen.feeItemName
    void compute()
  }

  const askMethod = latest(getFeesettlementMethod)
  async function findSettleMethod() {
    const found = await askMethod(fee.payeeCode).catch(failureToast('获取结算方式失败,'))
    fee.settleMethod ??= found || null
  }

  function selectPayee({ loginName, name }: Person) {
    fee.operatingInfo = {}
    fee.payeeCode = loginName ?? ''
    fee.payeeName = name
    if (!settles() || !fee.payeeCode) return
    fee.settleMethod = null
    void findSettleMethod()
    if (fee.feeItemId) void compute()
  }

  /** Repeats the lookups that have failed, and keeps what the user has entered since. */
  function lookUpAgain() {
    if (amount.unknown) void compute({ again: true })
    if (settles() && fee.payeeCode && !fee.settleMethod) void findSettleMethod()
  }

  function begin() {
    fee.payeeCode = appStore.payeeInfo.payeeCode
    fee.payeeName = appStore.payeeInfo.payeeName
    if (appStore.feeItemList.length === 1) selectFeeItem(appStore.feeItemList[0]!)
    if (settles() && fee.payeeCode) void findSettleMethod()
    return {}
  }

  async function loadStored() {
    const stored = await getStoredFee(workOrderId, feeItemId, feeId)
    if (!stored?.feeInfo) return undefined
    const { feeInfo } = stored
    amount.feeValueEdit = stored.feeValueFrom === 1
    amount.ifMinus = Number(feeInfo.applyFee) < 0
    fee.id = feeInfo.id
    fee.feeItemId = stored.feeItemId
    fee.feeItemName = stored.feeItemName
    fee.applyFee = feeInfo.applyFee && Math.abs(feeInfo.applyFee)
    fee.applyWorkStatus = feeInfo.applyWorkStatus
    fee.payeeCode = feeInfo.payeeCode ?? ''
    fee.payeeName = feeInfo.payeeName ?? ''
    fee.computeModeName = stored.computeModeName
    fee.ruleActionLogId = stored.ruleLogId
    fee.settleMethod = stored.settleMethod || null
    fields.value = storedFields(feeInfo.dynamicFormJson)
    return feeInfo
  }

  const screen = useScreen<{ feeValue?: number | null; lastAuditPersonName?: string | null }>({
    load: edit ? loadStored : begin,
  })

  const basics = [
    { fails: () => !fee.feeItemId, text: '请选择要申请的费用项目' },
    { fails: () => isMissing(fee.applyFee), text: '费用金额不能为空' },
    { fails: () => !fee.payeeCode, text: '收款人不能为空' },
  ]
  const ready = computed(() => !amount.computing && !basics.some(({ fails }) => fails()))

  const submit = useAction({
    checks: () =>
      firstFailure([
        ...basics,
        { when: settles, fails: () => !fee.settleMethod, text: '请选择服务商结算方式' },
        { fails: () => wrongField(fields.value), text: () => wrongField(fields.value) },
      ]),
    send() {
      const applyFee = sentAmount(fee.applyFee, amount.ifMinus)
      const application = { ...fee, applyFee, dynamicFormJson: sentFields(fields.value) }
      return addFeeApply(application)
    },
    done: '提交成功',
    failed: '费用申请失败,',
    then: backOne(),
  })

  return { screen, fee, fields, amount, settles, selectFeeItem, selectPayee, lookUpAgain, ready, submit }
}

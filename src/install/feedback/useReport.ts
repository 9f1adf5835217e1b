import { computed, reactive } from 'vue'
import { addFeedback, type NewFeedback } from '@/api/appointments'
import type { OrderRecord, WorkOrderInfo } from '@/api/install/orderRecord'
import type { ResourceItem } from '@/api/resource'
import { isUnassigned } from '@/api/workStatus'
import { noArea, placeFields } from '@/components/fields/region'
import { confirmClosing } from '@/order/feedback/confirmClosing'
import { changeActors } from '../changeActors'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { minute, toWire } from '@/shell/display'
import { canGoBack } from '@/shell/router/navigation'
import { backOne, closePage } from '@/shell/screen/exits'
import { dropScreen, useScreenState } from '@/shell/screen/screenState'
import { stopped, useAction, waitForPendingTasks } from '@/shell/screen/useAction'
import { closing, results, toBeProven, waiting, type Result } from './results'
import { useReasons } from './useReasons'

const wholePlace = '改约地点省市区必填，请在选项中把省、市、区三级填写完整，详细地址里无需重复填写省市区'

/** Reports why an order can't be worked on as agreed, and what becomes of it. A new time or place is set in `order`. */
export function useReport(order: OrderRecord, fromDetail: boolean) {
  const info = order.workOrderInfo
  const asLoaded = { ...info }
  const reasons = useReasons(info)
  const report = reactive({
    result: undefined as Result | undefined,
    nextContactTime: null as string | null,
    remark: '',
    photos: [] as ResourceItem[],
  })
  const visit = computed(() => report.result && results[report.result].visit)
  const mustProve = computed(() => reasons.chosen?.code === toBeProven)

  function choose(result: Result) {
    report.result = result
    report.remark = ''
    void reasons.load(result)
  }

  const differs = (field: keyof WorkOrderInfo) => (info[field] ?? '') !== (asLoaded[field] ?? '')
  const isSameVisit = () =>
    minute(info.installTime) === minute(asLoaded.installTime) &&
    !(['proName', 'cityName', 'areaName', 'installAddress'] as const).some(differs)

  const visits = () => !!visit.value
  const waits = () => report.result === waiting
  const checks: Check[] = [
    { fails: () => !report.result, text: '请选择反馈类型' },
    { when: visits, fails: () => !info.installTime, text: '请选择改约时间' },
    { when: visits, fails: isSameVisit, text: '时间或地点至少修改一个' },
    { when: visits, fails: () => !info.proCode || !info.cityCode || !info.areaCode, text: wholePlace },
    { when: visits, fails: () => !info.installAddress, text: '请填写详细地址' },
    { when: waits, fails: () => !report.nextContactTime, text: '请选择下次联系时间' },
    {
      when: waits,
      fails: () => report.nextContactTime! <= toWire(new Date()),
      text: '下次联系时间不可早于当前时间',
    },
    { fails: () => !reasons.chosen?.code || !reasons.chosen.name, text: '请选择申请原因' },
    { fails: () => !report.remark, text: '请填写异常反馈原因' },
    { fails: () => mustProve.value && !report.photos.length, text: '请上传改约附件' },
  ]

  const entry = (): NewFeedback => ({
    appCode: info.appCode,
    workOrderId: info.id,
    appointStatus: report.result!,
    appointTime: info.installTime,
    nextContactTime: report.nextContactTime,
    failCode: reasons.chosen?.code,
    failText: reasons.chosen?.name,
    ...placeFields(info),
    areaCode: info.areaCode ?? '',
    areaName: info.areaName === noArea ? '' : (info.areaName ?? ''),
    installAddress: info.installAddress,
    remark: report.remark,
    orderTime: info.installTime,
    resourcesList: report.photos,
  })

  const district = () => `${info.cityCode ?? ''}/${info.areaCode ?? ''}`
  const loadedDistrict = district()
  /** An earlier try has changed the order's people, so that its former district needs its own back. */
  let hasMoved = false

  /** While nobody has the order, hands it to the people of its new district. */
  async function handOver() {
    if (!isUnassigned(info.workStatus) || (district() === loadedDistrict && !hasMoved)) return
    const { actors, done } = await changeActors(order)
    hasMoved = done ? district() !== loadedDistrict : hasMoved || actors !== 'former'
    if (!done) throw stopped
  }

  const screenState = useScreenState()

  async function send() {
    dropScreen('orderDetail', info.id)
    // An arrival screen that was opened before still holds the former place, and its sign-in would bring that back.
    if (visits()) dropScreen('arrive', info.id)
    await handOver()
    await waitForPendingTasks(screenState)
    return addFeedback(entry())
  }

  const submit = useAction({
    checks: () => firstFailure(checks),
    confirm: () => report.result !== closing || confirmClosing(),
    send,
    done: '异常反馈提交成功',
    failed: '提交失败，',
    then: () => (fromDetail && canGoBack() ? backOne() : closePage()),
  })

  return { report, reasons, visit, mustProve, choose, submit }
}

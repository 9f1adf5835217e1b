import { reactive } from 'vue'
import type { DeliveryReturnSettings, VhsFileInfo } from '@/api/vehicle/take'
import { toWire } from '@/shell/display'
import { toast } from '@/shell/notice'
import { firstFailure } from '@/shell/screen/checks'
import {
  allowed,
  asHandover,
  clearReturnInfo,
  findReturneeFault,
  hasReturnee,
  methodOf,
  receiveMethodList,
  returneeOf,
  returnMethodList,
  timeWindow,
} from './handover'

/** The hand-over of an order that is being taken: it offers what the settings allow, and locks what is settled. */
export function createHandoverForm(loaded: VhsFileInfo, settings?: DeliveryReturnSettings | null) {
  const record = reactive(asHandover(loaded))
  const locks = reactive({ receive: false, returnMethod: true, returnee: false, requirements: false })
  const times = timeWindow()
  const receiveMethods = allowed(receiveMethodList, settings?.deliveryType)
  const returnMethods = allowed(returnMethodList, settings?.returnType)

  function fillReturnee(staysLocked: boolean) {
    const named = returneeOf(settings ?? {}, methodOf(record.returnMethod))
    Object.assign(record.returnInfo, named)
    locks.returnee = locks.requirements = staysLocked || !!named
  }

  function changeReturnMethod(method: number | null) {
    record.returnMethod = method
    clearReturnInfo(record)
    fillReturnee(false)
  }

  if (settings) {
    if (!settings.deliveryType || !settings.returnType) toast('请联系运营配置资料交付/归还方式')
    locks.receive = receiveMethods.some(({ value }) => value === methodOf(record.receiveMethod))
    if (!locks.receive) record.receiveMethod = null
    record.orderInfo.requireTime ||= toWire(times.min)
    locks.returnMethod = returnMethods.some(({ value }) => value === methodOf(record.returnMethod))
    if (locks.returnMethod) fillReturnee(true)
    else changeReturnMethod(null)
  }

  async function check() {
    const unsettled = await firstFailure([
      { fails: () => !record.receiveMethod, text: '请选择资料交付方式', field: 'delivery' },
      { fails: () => !record.orderInfo.requireTime, text: '请选择要求时间', field: 'delivery' },
      { fails: () => !record.returnMethod, text: '请选择资料归还方式', field: 'return' },
    ])
    return unsettled || !hasReturnee(record) ? unsettled : findReturneeFault(record.returnInfo, locks)
  }

  return { record, settings, locks, times, receiveMethods, returnMethods, changeReturnMethod, check }
}

export type HandoverForm = ReturnType<typeof createHandoverForm>

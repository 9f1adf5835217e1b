import { useDebounceFn } from '@vueuse/core'
import { onActivated, reactive, watch } from 'vue'
import type { RegionFields } from '@/api/districts'
import { getExecuteResultByRules, getMapPropertyInfos, type RuleResult } from '@/api/rules'
import { serviceFailed } from '@/components/pickers/texts'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { useScreen } from '@/shell/screen/useScreen'
import { session } from '@/shell/session'
import { latest } from '@/shell/util/latest'
import { answeredDevice, answeredGroup, emptyGroup, fillIn, lastShortage, type Group } from './groups'

/** The rules' properties are named after these fields. */
interface Facts extends RegionFields {
  orderType?: string
  orderTypeName: string
  customername?: string
  serviceteam?: number
  peoplenumbers?: string
  requiredtime?: string
  addressfullname?: string
}

interface Device {
  key: number
  deviceTypeCode?: string
  group: Group
  evaluate: () => unknown
}

const ruleTypes = { device: 'RTC20220307827', fee: 'RTC20220307358', order: 'RTC202203080001' }
const orgCode = () => session.get('serviceProviderCode') || '1004'

/** A made-up order, and the files that the attachment rules require for it. */
export function useExample() {
  const properties = useScreen({ load: () => getMapPropertyInfos(orgCode()), failed: '' })
  const enclosureInfos = reactive<Facts>({ orderTypeName: '' })
  const groups = reactive({ 费用附件: emptyGroup(), 工单附件: emptyGroup() })
  const devices = reactive<Device[]>([])

  function apply(result: RuleResult, device?: Device) {
    const type = result.ruleTypeCode
    if (type === ruleTypes.fee) groups.费用附件 = answeredGroup(groups.费用附件, result)
    if (type === ruleTypes.order) groups.工单附件 = answeredGroup(groups.工单附件, result)
    if (type === ruleTypes.device && device) device.group = answeredDevice(device.group, result)
  }

  /** Creates the lookup for the order or for one device: it waits for a pause, and only its newest answer counts. */
  function evaluator(deviceOf: () => Device | undefined) {
    const ask = latest(getExecuteResultByRules)
    return useDebounceFn(async () => {
      if (!properties.data) return
      const device = deviceOf()
      const asked = properties.data.map((property) => ({ ...property }))
      fillIn(asked, { ...enclosureInfos, ...(device && { devicetype: device.deviceTypeCode }) })
      try {
        const results = await ask(orgCode(), Object.values(ruleTypes).join(), asked)
        if (!results) return toast('抱歉,你查询的信息不存在')
        for (const result of results) apply(result, device)
      } catch (failure) {
        failureToast(serviceFailed)(failure)
      }
    }, 300)
  }

  const evaluateOrder = evaluator(() => undefined)
  function evaluateAll() {
    void evaluateOrder()
    for (const device of devices) if (device.deviceTypeCode) device.evaluate()
  }
  watch(enclosureInfos, evaluateAll)

  let added = 0
  function addDevice() {
    const device: Device = reactive({ key: added++, group: emptyGroup(), evaluate: evaluator(() => device) })
    devices.push(device)
  }
  onActivated(addDevice)

  function submitEnclosure() {
    const ofDevices = devices.map(({ group }): [string, Group] => ['设备附件', group])
    toast(lastShortage([...Object.entries(groups), ...ofDevices]) ?? '')
  }

  return { enclosureInfos, groups, devices, evaluateAll, addDevice, submitEnclosure }
}

import type { OrderRecord } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { atField, type Check } from '@/shell/screen/checks'

/** What must be known of the team and the person before a result can be submitted. */
export function teamChecks({ workOrderInfo, workServiceInfo }: OrderRecord): Check[] {
  const { privoder, serviceType, areaType, isSelfService, serviceCode, serviceName } = workServiceInfo ?? {}
  return atField('team', [
    { fails: () => privoder === 0 && serviceType == null, text: '请选择是否集中' },
    { fails: () => privoder == null, text: '请选择施工团队' },
    {
      when: () => clientTraits(workOrderInfo.customerId).areaType,
      fails: () => !areaType,
      text: '请选择施工区域',
    },
    {
      // The client's team has no accounts. `isSelfService` may still be set from when our own team had the order.
      when: () => isSelfService === 0 && privoder !== 1,
      fails: () => !/^\w{10}$/.test(serviceCode ?? ''),
      text: '请正确输入10位账号',
    },
    { fails: () => !serviceName, text: '施工人员姓名不能为空' },
  ])
}

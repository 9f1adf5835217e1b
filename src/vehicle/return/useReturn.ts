import { reactive } from 'vue'
import { getUserTel } from '@/api/operators'
import { Provider } from '@/api/providers'
import { fileReturn, type ReturnEntries } from '@/api/vehicle/documents'
import { getVehicleOrder, ReturnMethod, Stage, type VehicleOrderInfo } from '@/api/vehicle/orders'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { useAttachmentRule } from '@/order/attachments/useAttachmentRule'
import { failureToast } from '@/shell/http'
import { confirmDialog, toast } from '@/shell/notice'
import { firstFailure } from '@/shell/screen/checks'
import { closePage } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import { getLoginInfo, session } from '@/shell/session'
import { noRule } from '../result/vouchers'
import { appStore } from '../store'
import { methodOf } from '../take/handover'
import { returnChecks } from './checks'

const noOrder = '未获取到工单信息，请退出重新进入页面'

/** Gives the documents back: those of one order, or of the batch in the store. */
export function useReturn(id: string, isBatch: boolean) {
  const entries = reactive<ReturnEntries>({
    actualReturnMethod: null,
    returnTime: null,
    actualReturnDetail: {
      expressCompany: '顺丰速运',
      operTel: null,
      expressNumber: null,
      monthlySettleNo: 1,
      fileDetail: null,
    },
  })
  const parcel = entries.actualReturnDetail

  getLoginInfo(() => {
    getUserTel(session.get('userName')).then(
      (tel) => (parcel.operTel ||= tel),
      failureToast('获取用户手机号失败,'),
    )
  })

  /** The orders whose documents go back: a list of ids for a batch, else one id. */
  const orderIds = () => (isBatch ? appStore.returnOrderList.map((order) => order.id) : id)

  /** The record that decides which files are required: the order, or the list of the batch. */
  async function load(): Promise<(VehicleOrderInfo & { returnOrderList?: object[] }) | void> {
    const { returnOrderList } = appStore
    const found = isBatch ? returnOrderList.length > 0 && { returnOrderList } : await getVehicleOrder(id)
    return found || toast(noOrder)
  }

  /**
   * The orders that the entries belong to. When the screen is shown again for others, the form begins afresh; not when
   * some have only been taken off the batch, such as one that a colleague has returned.
   */
  let begunFor: string[] = []

  const screen = useScreen({
    load,
    loaded(order) {
      const orders = [orderIds()].flat()
      if (orders.every((one) => begunFor.includes(one))) return void vouchers.load()
      begunFor = orders
      entries.actualReturnMethod = isBatch
        ? ReturnMethod.onSite
        : methodOf(order.fileReceiveReturnInfo?.returnMethod)
      parcel.expressNumber = null
      void vouchers.load([])
    },
    failed: '工单详情获取失败,',
    shownAgain: true,
  })

  const vouchers = useAttachmentRule({
    ruleType: 'RTC202305057192',
    sourceType: Stage.return,
    parameter: (): object => screen.data ?? {},
    orderId: () => (isBatch ? undefined : id),
    provider: Provider.general,
  })
  const fileChecks = attachmentChecks(() => [vouchers], { blocks: noRule })

  const submit = useAction({
    checks: () =>
      firstFailure([
        { fails: () => isBatch && !appStore.returnOrderList.length, text: noOrder },
        ...returnChecks(entries),
        ...fileChecks,
      ]),
    confirm: () => confirmDialog({ title: '提示', message: '您确定要提交归还资料信息吗？' }),
    async send() {
      if (entries.actualReturnMethod === ReturnMethod.onSite) {
        parcel.expressCompany = null
        parcel.operTel = null
        parcel.expressNumber = null
        parcel.monthlySettleNo = null
      }
      await fileReturn(orderIds(), entries, vouchers.collect().files)
      appStore.clearReturnOrderList()
      dropScreen('vehicleOrderDetail', id)
    },
    done: isBatch ? '批量归还提交成功' : '归还提交成功',
    failed: isBatch ? '批量归还提交失败,' : '归还提交失败,',
    then: closePage(),
  })

  return { screen, entries, vouchers, submit }
}

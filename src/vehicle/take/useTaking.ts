import { markRaw, reactive } from 'vue'
import type { Operator } from '@/api/operators'
import { currentUser } from '@/api/people'
import { checkCommercialVehicle } from '@/api/vehicle/actions'
import { getVehicleOrder } from '@/api/vehicle/orders'
import { WorkStatus } from '@/api/workStatus'
import {
  carAgentDistribute,
  getDeliveryReturnSettings,
  getVhsFileInfo,
  TakeType,
  type Operating,
} from '@/api/vehicle/take'
import { failureToast, firstMessage, isUnanswered } from '@/shell/http/failure'
import { alertDialog, confirmDialog, toast } from '@/shell/notice'
import { firstFailure } from '@/shell/screen/checks'
import { closePage } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { stopped, stopWith, useAction, useStopIfLeft } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'
import { backToDetail } from '../exits'
import { trailerWarning } from '../order'
import { forSending } from './handover'
import { createHandoverForm, type HandoverForm } from './handoverForm'
import { staffQuery } from './staff'
import { useWarnings } from './warnings'

export interface Variant {
  type: number
  button: string
  /** The user chooses who takes the order; otherwise he takes it himself. */
  picksTaker: boolean
  /** At this status the receiver has been chosen already, and isn't asked for. */
  receiverSettledAt?: number
  /** The warning about related orders comes before the checks of the form; otherwise after them. */
  warnsFirst: boolean
  lastQuestion?: string
  done: string
  failed: string
}

export const variants = {
  accept: {
    type: TakeType.accept,
    button: '接单',
    picksTaker: false,
    receiverSettledAt: WorkStatus.awaitingAcceptance,
    warnsFirst: true,
    done: '接单成功',
    failed: '接单失败,',
  },
  dispatch: {
    type: TakeType.dispatch,
    button: '分派',
    picksTaker: true,
    warnsFirst: false,
    lastQuestion: '您确定要分派此工单吗？',
    done: '分派成功',
    failed: '分派失败,',
  },
} satisfies Record<string, Variant>

const operating = ({ id, loginName, name }: Operator): Operating => ({
  operId: id,
  operCode: loginName,
  operName: name,
})

/** Accepts or dispatches an errand, and settles who receives its documents and how they travel. */
export function useTaking(id: string, variant: Variant) {
  const { type, picksTaker, receiverSettledAt, warnsFirst, lastQuestion, done, failed } = variant
  const people = reactive({ taker: {} as Operating, receiver: {} as Operating })
  /** Kept with its entries when the screen loads again; made anew only when its missing settings come. */
  let form: HandoverForm | undefined
  /** The form that is being sent: another try for the settings may replace the one on the screen meanwhile. */
  let checked: HandoverForm

  async function load() {
    let isPartial = false
    /** After a refusal the load goes on without that part. Without any answer it fails, unless the part is `optional`. */
    const goOnAfter = (context: string, optional?: true) => (failure: unknown) => {
      if (!optional && isUnanswered(failure)) throw failure
      failureToast(context)(failure)
      isPartial = true
      return undefined
    }
    const record = await getVhsFileInfo(id).catch(goOnAfter('下单资料信息获取失败，'))
    const order = await getVehicleOrder(id).catch(goOnAfter('车务详情获取失败，'))
    if (!record?.orderInfo) return toast('下单资料信息获取失败。')
    const settings = await getDeliveryReturnSettings(record.orderInfo.appCode).catch(
      goOnAfter(`${config.BRAND_MIROTAN}配置规则获取失败，`, true),
    )
    const info = order?.orderInfo
    const ofOrder = { workOrderId: id, appCode: info?.appCode ?? record.orderInfo.appCode }
    const named = order?.fileReceiveReturnInfo?.receiveInfo
    if (named && !people.receiver.operId) {
      const { receiveUserId: operId, receiveLoginName: operCode, receiveName: operName } = named
      people.receiver = { ...ofOrder, operId, operCode, operName }
    }
    if (!picksTaker) people.taker = operating(currentUser())
    if (!form || (settings && !form.settings)) form = markRaw(createHandoverForm(record, settings))
    return {
      form,
      isPartial,
      isOrderKnown: order !== undefined,
      ofOrder,
      staff: staffQuery(info, config.ORDERTYPECODE_VEHICLEBUSINESS),
      asksReceiver: !receiverSettledAt || (!!info && info.workStatus !== receiverSettledAt),
    }
  }
  const screen = useScreen({ load })
  const leave = useLeave()
  const stopIfLeft = useStopIfLeft()
  const passWarnings = useWarnings(id)

  const pick = (part: keyof typeof people, person: Operator) =>
    void (people[part] = { ...screen.data?.ofOrder, ...operating(person) })

  /** The warning about trailers. If the taker may not have this vehicle, says so and leaves the screen. */
  async function trailer() {
    const vins = await checkCommercialVehicle(id, people.taker.operId ?? '').catch(
      async (failure: unknown) => {
        const message = firstMessage(failure) || stopWith('')(failure)
        stopIfLeft()
        await alertDialog({ message })
        leave(backToDetail(id))
        throw stopped
      },
    )
    return vins.length ? trailerWarning(vins) : undefined
  }
  const warn = () =>
    passWarnings({ trailer, mortgageJson: screen.data?.form.record.orderInfo.mortgageInfoJson })

  const take = useAction({
    async checks() {
      // Only the order tells whether it still needs a receiver, and who has been named.
      if (!screen.data!.isOrderKnown) await screen.reload()
      const { asksReceiver, isOrderKnown } = screen.data!
      if (!isOrderKnown) throw stopped
      checked = screen.data!.form
      if (warnsFirst) await warn()
      return (
        (await checked.check()) ??
        firstFailure([
          { fails: () => asksReceiver && !people.receiver.operId, text: '请选择收件人员', field: 'receiver' },
          { fails: () => !people.taker.operId, text: '请选择接单人员', field: 'taker' },
        ])
      )
    },
    async confirm() {
      if (!warnsFirst) await warn()
      return !lastQuestion || confirmDialog({ message: lastQuestion })
    },
    async send() {
      await carAgentDistribute({
        type,
        workOrderId: id,
        receiveInfo: forSending(checked.record),
        operatingInfo: people.taker,
        receivePersonInfo: people.receiver,
      })
      dropScreen('vehicleOrderDetail', id)
    },
    done,
    failed,
    then: closePage(),
  })

  return { screen, people, pick, take }
}

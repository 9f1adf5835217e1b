import { computed, onActivated, onDeactivated, reactive } from 'vue'
import { FileStage, getGeneralOrder } from '@/api/general/orders'
import {
  signGeneralOrder,
  signInstallOrder,
  SignType,
  type AppointedAddress,
  type SignIn,
} from '@/api/general/travel'
import type { OrderRow } from '@/api/orderRow'
import { Provider } from '@/api/providers'
import { placeFields } from '@/components/fields/region'
import type { PublishedForm } from '@/components/publishedForm/usePublishedForm'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { useAttachmentRule } from '@/order/attachments/useAttachmentRule'
import { failureToast } from '@/shell/http'
import { text, useQuery } from '@/shell/router/useQuery'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { closePopup, backOne, type Exit } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { useAction } from '@/shell/screen/useAction'
import { session } from '@/shell/session'
import { positionCheck } from './signIn'
import { useServiceAddress } from './useServiceAddress'

/** The phone's row of the order, or what a detail passes in its place: that has `orderType` instead of `ordertype`. */
export type ArrivalRow = OrderRow & { orderType?: string }

/** The sign-in on arrival. Far from the service address it needs a reason, and the files that the rules require. */
export function useArrival(row: ArrivalRow, form: PublishedForm) {
  const { source, code } = useQuery({ source: text, code: text })
  const fromDetail = source === 'detail'
  const provider = fromDetail ? code : session.get('serviceProviderCode')
  /** Fitters meet the car wherever it stands: they may change the address, and need not come as near. */
  const isInstall = provider === Provider.install
  const limit = isInstall ? 2000 : 500

  const order = {
    workOrderId: row.id,
    orderType: row.ordertype || row.orderType,
    IMEI: session.get('appOpenId'),
  }
  const signInModel = reactive<SignIn>({ ...order, resourcesList: [] })
  const isBeyond = computed(() => signInModel.signType === SignType.beyond)
  const address = useServiceAddress(signInModel, limit)
  const appointAddress = reactive<AppointedAddress>({})

  const attachments = useAttachmentRule({
    ruleType: 'RTC202210118979',
    sourceType: FileStage.arrival,
    orgCode: provider,
    parameter: () => order,
    orderId: () => row.id,
    onRule: (ruleTypeCode) => (signInModel.ruleTypeCode = ruleTypeCode),
  })

  /** Whether the order's address has loaded: only then can the user replace it. */
  let isAppointed = false

  async function loadAppointment() {
    const found = await getGeneralOrder(row.id).catch(failureToast(''))
    if (!found) return
    isAppointed = true
    const { proCode, installAddress } = appointAddress
    if (!proCode) Object.assign(appointAddress, placeFields(found))
    appointAddress.installAddress = installAddress || found.address
    if (proCode || installAddress) changeAddress()
  }

  function changeAddress() {
    if (!isAppointed) return
    const { proName, cityName, areaName, installAddress } = appointAddress
    signInModel.proName = proName
    signInModel.cityName = cityName
    signInModel.areaName = areaName
    signInModel.address = installAddress
    void address.load()
  }

  void address.load()
  // He may have opened the screen on his way, and come back to it at the car.
  let wasLeft = false
  onDeactivated(() => (wasLeft = true))
  onActivated(() => wasLeft && address.locate())

  const firstAppointment = isInstall && loadAppointment()
  void attachments.load()

  const backToDetail: Exit = {
    wait: 0,
    leave() {
      backOne().leave()
      dropScreen('arrive', row.id)
    },
  }

  const fileChecks = attachmentChecks(() => (isBeyond.value ? [attachments] : []))
  const causeGiven: Check = {
    fails: () => isBeyond.value && !signInModel.exSignCause,
    text: '请输入异常签到原因',
  }
  const arrive = useAction({
    async checks() {
      await firstAppointment
      if (isInstall && !isAppointed) await loadAppointment()
      await address.settled()
      return firstFailure([
        positionCheck(signInModel),
        causeGiven,
        ...fileChecks,
        form.submitCheck,
        // Again, since an iPhone may have given another position during the checks.
        causeGiven,
      ])
    },
    send: () =>
      (isInstall ? signInstallOrder : signGeneralOrder)({
        ...signInModel,
        ...(isBeyond.value && { resourcesList: attachments.collect().files }),
        ...(isAppointed && { appointment: appointAddress }),
        dynamicFormData: form.pack(),
      }),
    done: '到达签到成功',
    then: fromDetail ? backToDetail : closePopup(true),
  })

  return {
    signInModel,
    isInstall,
    limit,
    isBeyond,
    address,
    appointAddress,
    attachments,
    changeAddress,
    arrive,
  }
}

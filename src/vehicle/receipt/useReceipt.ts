import { onActivated, ref } from 'vue'
import { fileReceive, getPolicyFileList, ReceiptType } from '@/api/vehicle/documents'
import { getVehicleOrder } from '@/api/vehicle/orders'
import { alertDialog, confirmDialog } from '@/shell/notice'
import { firstFailure } from '@/shell/screen/checks'
import { closePage } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { useAction, useStopIfLeft } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'
import { backToDetail } from '../exits'
import { dropList, placeChecks, receiptForm, submitChecks, takeList } from './receipt'

export function useReceipt(id: string) {
  const screen = useScreen({
    async load() {
      const order = await getVehicleOrder(id)
      return order && { order, form: receiptForm(order) }
    },
    failed: '工单详情获取失败,',
  })
  const leave = useLeave()

  const asksPlace = ref(true)
  onActivated(() => (asksPlace.value = true))
  /** The servers have said what to record for the confirmed place. Before that, closing the sheet ends the screen. */
  let hasPlace = false

  function closePlace() {
    asksPlace.value = false
    if (!hasPlace) leave(backToDetail(id))
  }

  const stopIfLeft = useStopIfLeft()
  const confirmPlace = useAction({
    checks: () => firstFailure(placeChecks(screen.data!.form)),
    async send() {
      const { form, order } = screen.data!
      const { usePolicy, files } = (await getPolicyFileList(id, form.place, !!form.isOnRecord)) ?? {}
      if (usePolicy !== 0 && usePolicy !== 1) return
      if (usePolicy === 0) dropList(form, order)
      else if (files?.length) takeList(form, files, order)
      else {
        stopIfLeft()
        const brand = config.BRAND_VELLORA
        await alertDialog({ title: '提示', message: `${brand}维护文件为空，请前往${brand}维护。` })
      }
      hasPlace = usePolicy === 0 || !!files?.length
      closePlace()
    },
  })

  async function post(type: number) {
    const { entries } = screen.data!.form
    if (entries.isCollectedFile === 1) entries.missingMaterialList = null
    if (entries.isCollectedFile === 0) entries.collectedTime = null
    await fileReceive(type, id, entries)
    dropScreen('vehicleOrderDetail', id)
  }

  const save = useAction({ send: () => post(ReceiptType.save), done: '保存成功', failed: '保存失败,' })
  const submit = useAction({
    checks: () => firstFailure(submitChecks(screen.data!.form)),
    confirm: () => confirmDialog({ title: '提示', message: '确认提交收件凭证？' }),
    send: () => post(ReceiptType.submit),
    done: '收件成功',
    failed: '收件失败,',
    then: closePage(),
  })

  return { screen, asksPlace, closePlace, confirmPlace, save, submit }
}

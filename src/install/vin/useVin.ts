import { until } from '@vueuse/core'
import { computed, reactive, ref } from 'vue'
import { getVinClients, readVin, reportWrongVin } from '@/api/install/corrections'
import type { OrderRecord } from '@/api/install/orderRecord'
import type { ResourceItem } from '@/api/resource'
import { clientTraits } from '@/order/clientTraits'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { alertDialog, toast } from '@/shell/notice'
import { useStopIfLeft } from '@/shell/screen/useAction'
import { isRightCar, isTypable, untypable } from './vin'

/** The photo that shows car, device and VIN together. */
export const showsVin = ({ resourceName }: ResourceItem) => !!resourceName?.includes('三合一')

const wrongCar = {
  title: '提示',
  message:
    '附件页面中，实际安装车架号与工单要求安装车架号不一致，请检查是否安装错误，并填写实际安装车架号！\n注：如需修改工单车架号，请联系后台运营人员',
  align: 'left',
} as const

interface VinHost {
  /** The install order that names the car. */
  order: () => OrderRecord | undefined
  /** The record that stores the VIN that was found. */
  found: () => { actualVinNumber?: string | null }
  photos: () => ResourceItem[] | null | undefined
}

/** The VIN of the car in which the device was installed: typed, or read from a photo. */
export function useVin({ order, found, photos }: VinHost) {
  const tip = ref('')
  const reading = ref(false)
  const find = latest(readVin)
  const stopIfLeft = useStopIfLeft()

  const ordered = computed(() => order()?.workCarInfo?.vinNumber)
  const always = computed(() => clientTraits(order()?.workOrderInfo.customerId).actualVin)

  /** Typing a VIN drops the result of a photo that is still being read. */
  function type(vin: string) {
    find.forget()
    reading.value = false
    found().actualVinNumber = vin
  }

  function check() {
    if (!isTypable(found().actualVinNumber ?? '')) toast(untypable)
  }

  async function read(photo = photos()?.find(showsVin)) {
    if (!photo) return toast('不存在三合一图片，请重新上传或手动录入！')
    reading.value = true
    try {
      const vin = await find(photo, ordered.value)
      found().actualVinNumber = vin ?? ''
      tip.value = vin
        ? '识别成功，支持手动修改/重新上传三合一照片后手动识别'
        : '三合一图片未识别，请重新上传后手动识别/手动填写'
    } catch (failure) {
      failureToast('')(failure)
      tip.value = ''
    }
    reading.value = false
  }

  function photographed(photo: ResourceItem) {
    if (ordered.value && !found().actualVinNumber && showsVin(photo)) void read(photo)
  }

  /** Whether the client wants this VIN. If the list of those who do can't be loaded, every client counts as listed. */
  async function isWanted({ workOrderInfo }: OrderRecord) {
    if (always.value) return true
    const clients = await getVinClients().catch((failure: unknown) => {
      failureToast('')(failure)
      return undefined
    })
    return !!ordered.value && (!clients || clients.includes(workOrderInfo.customerId ?? ''))
  }

  /** Whether the VIN is right or isn't wanted. Otherwise the user is told what is wrong. */
  async function isSettled() {
    await until(reading).toBe(false)
    const record = order()
    if (!record || !(await isWanted(record))) return true
    stopIfLeft()
    const { actualVinNumber } = found()
    if (!actualVinNumber) {
      toast('请填写实际安装车架号')
      return false
    }
    if (always.value || isRightCar(actualVinNumber, record)) return true
    reportWrongVin(record.workOrderInfo.id).catch(failureToast(''))
    await alertDialog(wrongCar)
    return false
  }

  return reactive({
    isAsked: computed(() => !!ordered.value || always.value),
    isReadable: computed(() => !!ordered.value),
    tip,
    reading,
    type,
    check,
    read,
    photographed,
    isSettled,
  })
}

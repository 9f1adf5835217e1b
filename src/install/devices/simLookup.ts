import { findInStock, type CodeQuery } from '@/api/codes'
import { getSimInfo } from '@/api/install/devices'
import { failureToast, plainFailureToast } from '@/shell/http'
import { confirmDialog, toast } from '@/shell/notice'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { unchanged, type CodeSlot } from './codeSlot'

interface SimPair {
  device: CodeSlot
  card: CodeSlot
}

/** How a form looks for the card, and what it says when there is none. */
export interface SimLookup {
  /** The question to the warehouses, but for the card's number. */
  stock: CodeQuery
  /** The server knows no card for the device. */
  unknown: string
  notInStock: string
  /** Stands in front of the warehouse service's reason. */
  stockFailed: string
  /** A card that was entered before stays when the device's own can't be had. */
  keepsCard?: boolean
  /** The number that the server has named before still counts when it gives no answer. */
  keepsNumber?: boolean
}

export const noSimInfo = '未获取到SIM卡信息，请手动输入'

/**
 * Fills in the card that sits in a device, if it is in stock; tells whether it did. What the user does on the screen
 * meanwhile waits for the answer, whatever it is: it may concern the card of the device before.
 */
export function useSimLookup(orderId: string) {
  const screen = useScreenState()
  return (pair: SimPair, lookup: SimLookup) => {
    const found = lookUpSim(orderId, pair, lookup)
    addPendingTask(
      screen,
      found.then(() => true),
    )
    return found
  }
}

async function lookUpSim(orderId: string, { device, card }: SimPair, lookup: SimLookup): Promise<boolean> {
  const imei = device.code()
  if (!imei) {
    toast('请先输入主机设备号码')
    return false
  }
  const isSameDevice = unchanged(device)
  const isCurrent = unchanged(device, card)
  const giveUp = (tell: () => void, keepsCard = false) => {
    if (!isCurrent()) return false
    if (!keepsCard) card.clear()
    tell()
    return false
  }
  const note = (number: string | null) => {
    if (isSameDevice()) card.findings.newSimMaterialNo = number
  }

  let materialNo: string | null | undefined
  try {
    const reply = await getSimInfo(orderId, imei)
    materialNo = reply?.code
    if (reply || !lookup.keepsNumber) note(materialNo || null)
    if (!materialNo) return giveUp(() => toast(reply ? lookup.unknown : noSimInfo))
  } catch (failure) {
    if (!lookup.keepsNumber) note(null)
    return giveUp(() => plainFailureToast(noSimInfo)(failure))
  }

  try {
    const [found] = await findInStock({ ...lookup.stock, materialNo })
    if (!found) return giveUp(() => toast(lookup.notInStock), lookup.keepsCard)
    if (!isCurrent()) return false
    card.write(found)
    return true
  } catch (failure) {
    if (!lookup.keepsCard) note(null)
    return giveUp(() => failureToast(lookup.stockFailed)(failure), lookup.keepsCard)
  }
}

/** Notes silently which card the server knows for a device that was entered earlier. */
export async function checkSimInfo(orderId: string, { device, card }: SimPair): Promise<void> {
  const imei = device.code()
  if (!imei) return
  const isCurrent = unchanged(device)
  const reply = await getSimInfo(orderId, imei).catch(() => null)
  if (isCurrent()) card.findings.newSimMaterialNo = reply?.code || null
}

/** Asks before cards are handed in that are not those of their devices. */
export async function confirmSimMismatch(cards: CodeSlot[]): Promise<boolean> {
  const others = cards.filter(
    ({ findings, code }) => findings.newSimMaterialNo && findings.newSimMaterialNo !== code(),
  )
  if (!others.length) return true
  const message = `【${others.map(({ code }) => code()).join(',')}】与该设备获取的卡号不一致，请确认是否提交。`
  return confirmDialog({ message, cancel: '修改', confirm: '提交' })
}

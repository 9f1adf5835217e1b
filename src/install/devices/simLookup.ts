import { findInStock, type CodeQuery } from '@/api/codes'
import { getSimInfo, type CodeFindings } from '@/api/install/devices'
import { failureToast, plainFailureToast } from '@/shell/http'
import { confirmDialog, toast } from '@/shell/notice'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { unchanged, type CodeSlot } from './codeSlot'

interface SimPair {
  device: CodeSlot
  card: CodeSlot
}

/** How a form looks for a device's SIM card, and what it says when there is none. */
export interface SimLookup {
  /** The stock search, to which the card's number is added. */
  stock: CodeQuery
  /** Said when the server knows no card for the device. */
  unknown: string
  notInStock: string
  /** Stands in front of the server's reason when the stock search fails. */
  stockFailed: string
  /** A card that was entered before stays when the device's own isn't in stock or the stock search fails. */
  keepsCard?: boolean
  /** The number that the server has named before stays when it gives no answer this time. */
  keepsNumber?: boolean
}

export const noSimInfo = '未获取到SIM卡信息，请手动输入'

/**
 * Gives a function that looks up the SIM card in a device and enters it if it is in stock; its answer says whether it
 * did. The screen's actions wait for the lookup: until then the form may still hold the former device's card.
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

/** The newest check of each card, by the record that takes its answer. */
const checks = new WeakMap<CodeFindings, Promise<void>>()

/** Notes which card the server knows for a device that was entered earlier; enters nothing and shows no notice. */
export function checkSimInfo(orderId: string, pair: SimPair): void {
  checks.set(pair.card.findings, noteKnownCard(orderId, pair))
}

async function noteKnownCard(orderId: string, { device, card }: SimPair): Promise<void> {
  const imei = device.code()
  if (!imei) return
  const isCurrent = unchanged(device)
  const reply = await getSimInfo(orderId, imei).catch(() => null)
  if (isCurrent()) card.findings.newSimMaterialNo = reply?.code || null
}

/** Asks the user before he hands in SIM cards other than those that the server knows for their devices. */
export async function confirmSimMismatch(cards: CodeSlot[]): Promise<boolean> {
  await Promise.all(cards.map(({ findings }) => checks.get(findings)))
  const others = cards.filter(
    ({ findings, code }) => findings.newSimMaterialNo && findings.newSimMaterialNo !== code(),
  )
  if (!others.length) return true
  const message = `【${others.map(({ code }) => code()).join(',')}】与该设备获取的卡号不一致，请确认是否提交。`
  return confirmDialog({ message, cancel: '修改', confirm: '提交' })
}

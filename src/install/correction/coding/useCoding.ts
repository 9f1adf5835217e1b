import { getOrderById } from '@/api/install/orders'
import { useCutTest, type CutTest } from '../../devices/useCutTest'
import * as types from '../../orderTypes'
import { useCorrection } from '../useCorrection'
import { readDevices, readPartnerWork, readRemark } from './modes'
import { numberOf, type Group, type Piece } from './pieces'
import { hasNewNumber } from './rules'

const withDevices = [types.install, types.overhaul]
const byPartners = [types.partnerInstall, types.partnerOverhaul, types.partnerMoving]
const withRemark = [types.removal, types.moving, types.film, types.multiple, types.partnerRemoval]

async function readCoding(id: string, cutTest: CutTest<Piece>) {
  const order = (await getOrderById(id))?.workOrderInfo
  if (!order) return undefined
  if (withDevices.includes(order.orderType)) return readDevices(order, cutTest)
  if (byPartners.includes(order.orderType)) return readPartnerWork(order)
  return withRemark.includes(order.orderType) ? readRemark(order) : undefined
}

type Coding = NonNullable<Awaited<ReturnType<typeof readCoding>>>

/** Corrects the codes, the places and the remark that were recorded for an order. */
export function useCoding(id: string) {
  const form = useCorrection<Coding>(id, {
    read: () => readCoding(id, cutTest),
    wrong: ({ wrong }) => wrong(),
    send: ({ send }) => send(),
    done: ({ done }) => done,
    wait: ({ wait }) => wait,
  })

  const cutTest: CutTest<Piece> = useCutTest<Piece>({
    orderId: id,
    groups: (): Group[] => (form.data?.mode === 'devices' && form.data.devices.groups) || [],
    numberOf,
    missing: (group) => (hasNewNumber(group) ? undefined : '未修改设备号/卡号，无需测试断油电'),
    runsOn: true,
    keepsOutcome: true,
  })

  return { form, cutTest }
}

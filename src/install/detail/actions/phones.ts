import type { UserInfo } from '@/api/operators'
import type { PhoneEntry } from '@/order/PhoneList.vue'

interface Contacts {
  /** Telephone numbers for complaints. */
  complaints: string[]
  /** Who looks after the orders of the area. */
  manager?: UserInfo | null
  /** Everybody who has accepted the order, the latest last. */
  takers: UserInfo[]
}

const person = (what: string, { userName, userTel }: UserInfo): PhoneEntry => ({
  text: `${userTel || '暂未维护'}（${what}${userName ?? ''}）`,
  number: userTel || undefined,
})

/** Whom to call about an order: those who can hurry it on, then the complaint numbers. A title starts each group. */
export function phoneEntries({ complaints, manager, takers }: Contacts): PhoneEntry[] {
  const latestFirst = [...takers].reverse().map((taker) => person('接单人', taker))
  const urged = [
    // Somebody may have accepted the order several times, and is listed once.
    ...new Map(latestFirst.map((entry) => [entry.text, entry])).values(),
    ...(manager ? [person('当地负责人', manager)] : []),
  ]
  return [
    { title: '催质检：', text: config.INSPECTION_HOTLINE, number: config.INSPECTION_HOTLINE },
    ...urged.map((entry, place) => (place ? entry : { title: '催安装：', ...entry })),
    ...complaints.map((number, place) => ({ title: place ? undefined : '我要投诉: ', text: number, number })),
  ]
}

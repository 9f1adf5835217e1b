import type { Person } from '@/api/people'

type Named = Pick<Person, 'name' | 'loginName'>

/** By the end of their login names people tell namesakes apart; one that is no plain word says nothing. */
function loginTail(loginName: string | null): string {
  const tail = (loginName ?? '').slice(-4).toUpperCase()
  return /^\w+$/.test(tail) ? tail : ''
}

/** 王五【AB12】(空闲) */
export function personLabel({ name, loginName, userWorkStatusName }: Person): string {
  const tail = loginTail(loginName)
  return `${name}${tail && `【${tail}】`}(${userWorkStatusName ?? ''})`
}

/** 王五（AB12） */
export function nameWithTail({ name, loginName }: Named): string {
  const tail = loginTail(loginName)
  return name + (tail && `（${tail}）`)
}

/** 王五（wangwuab12） */
export const nameWithLogin = ({ name, loginName }: Named) => (loginName ? `${name}（${loginName}）` : name)

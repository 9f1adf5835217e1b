// How people are named, in all the forms that the screens know.
import { currentUser } from '@/api/people'
import { enclosed, spaced } from '@/shell/display'

type Text = string | null | undefined

interface Named {
  name?: Text
  loginName?: Text
  userWorkStatusName?: Text
}

/** The end of a login name, by which people tell namesakes apart; empty if it has signs such as "-" or "@". */
function capitalTail(login: Text): string {
  const tail = (login ?? '').slice(-4).toUpperCase()
  return /^\w+$/.test(tail) ? tail : ''
}

/** 王五【AB12】(空闲) */
export const personLabel = ({ name, loginName, userWorkStatusName }: Named) =>
  (name ?? '') + enclosed(capitalTail(loginName), '【】') + enclosed(userWorkStatusName, '()')

/** 王五【wangwuab12】(空闲) */
export const userLabel = ({ name, loginName, userWorkStatusName }: Named) =>
  (name ?? '') + enclosed(loginName, '【】') + enclosed(userWorkStatusName, '()')

/** 王五【wangwuab12】 空闲 */
export const memberLabel = ({ userWorkStatusName, ...member }: Named) =>
  spaced(userLabel(member), userWorkStatusName)

/** 王五（AB12） */
export const nameWithTail = (name: Text, login: Text) => (name ?? '') + enclosed(capitalTail(login), '（）')

/** 王五（wangwuab12） */
export const nameWithLogin = (name: Text, login: Text) => (name ?? '') + enclosed(login, '（）')

/** 王五(wangwuab12) */
export const plainNameWithLogin = (name: Text, login: Text) => (name ?? '') + enclosed(login, '()')

/** Who is signed in: 王五(ab12) */
export function ownName(): string {
  const { name, loginName } = currentUser()
  return name + enclosed(loginName.slice(-4), '()')
}

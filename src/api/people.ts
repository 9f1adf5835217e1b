import { $api } from '@/shell/http'
import { session } from '@/shell/session'
import type { Operator } from './operators'

/** Somebody who can be given work. Whatever else the servers send of a person is kept. */
export interface Person extends Operator {
  userWorkStatusName?: string | null
}

/** The signed-in user, in the form of an `Operator`. */
export const currentUser = () => ({
  id: session.get('userId'),
  name: session.get('displayName'),
  loginName: session.get('userName'),
})

/** Whom the servers offer for an order depends on its place, its client and the team. */
export interface PersonQuery {
  areaCode?: string | null
  workOrderId?: string | null
  customerId?: string | null
  custStoreId?: string | null
  orderType?: string | null
  teamCode?: string | null
  ifSupervise?: number | null
  provider?: number | null
}

/** Vehicle-affairs orders are always served by the same team. */
export const vehicleTeam = '10030001'
const teamOf = ({ orderType, teamCode }: PersonQuery) =>
  orderType === config.ORDERTYPECODE_VEHICLEBUSINESS ? vehicleTeam : teamCode

export const findPersons = async (query: PersonQuery): Promise<Person[]> =>
  (await $api.post<Person[] | null>('Order/GetBusinessPerson', { ...query, teamCode: teamOf(query) })) ?? []

/** The members of a team or institution whose names hold the text. `team` may be several codes, joined by commas. */
export const findMembers = async (
  team: string,
  text: string,
  kind: 'institution' | 'role' = 'role',
): Promise<Person[]> => {
  const action = kind === 'institution' ? 'FindUserListByInstitutional' : 'FindUserListByRoleTypeAndInsti'
  const query = { strName: text, institutionalCode: team }
  return (await $api.get<Person[] | null>(`Common/${action}`, query)) ?? []
}

interface FrequentChoice {
  assignId: string
  assignCode: string
  assignName: string
  userWorkStatusName?: string | null
}

/** Those among the given people whom the user has picked before, the most frequent first. */
export const getFrequentPersons = async (among: Person[]): Promise<Person[]> => {
  const choices = await $api.post<FrequentChoice[] | null>('Order/GetCommonUsers', {
    mainUserId: session.get('userId'),
    filterUserIds: among.map(({ id }) => id),
  })
  return (choices ?? []).map((choice) => ({
    ...choice,
    id: choice.assignId,
    loginName: choice.assignCode,
    name: choice.assignName,
  }))
}

export const clearFrequentPersons = () =>
  $api.get<unknown>('Order/ClearCommonUsers', { userId: session.get('userId') })

import { computed, shallowRef, type ComputedRef } from 'vue'
import { findPersons, getFrequentPersons, type Person, type PersonQuery } from '@/api/people'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { nothingFound, serviceFailed } from './texts'
import { useSearch, type Search } from './useSearch'

interface PersonSearch extends Search<Person> {
  showsFrequent: ComputedRef<boolean>
}

/**
 * The people whom the servers offer for an order, asked for at each opening and searched on the phone. The list
 * begins with the user's frequent choices, if any; once something was typed it holds everybody.
 */
export function usePersonSearch(
  query: () => PersonQuery,
  offersFrequent: () => boolean,
  sendsProvider = false,
): PersonSearch {
  const frequent = shallowRef<Person[]>()
  let everybody: Promise<Person[]> | undefined

  async function load() {
    try {
      // Hosts keep more in their query than the picker may send.
      const { areaCode, workOrderId, customerId, custStoreId, orderType, teamCode, ifSupervise } = query()
      const persons = await findPersons({
        areaCode,
        workOrderId,
        customerId,
        custStoreId,
        orderType,
        teamCode,
        ifSupervise,
        ...(sendsProvider && { provider: query().provider }),
      })
      if (!persons.length) toast(nothingFound)
      return persons
    } catch (failure) {
      everybody = undefined
      throw failure
    }
  }
  const loaded = () => (everybody ??= load())

  async function offered(opening: boolean) {
    if (opening) everybody = undefined
    const persons = await loaded()
    if (!opening || !persons.length || !offersFrequent()) return persons
    const choices = await getFrequentPersons(persons).catch(failureToast(serviceFailed))
    if (!choices?.length) return persons
    return (frequent.value = choices)
  }

  const search = useSearch({
    whenEmpty: offered,
    find: async (text) =>
      (await loaded()).filter(({ name, loginName }) =>
        [name, loginName].some((part) => part?.includes(text)),
      ),
  })

  return { ...search, showsFrequent: computed(() => search.rows.value === frequent.value) }
}

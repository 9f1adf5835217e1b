import { computed, reactive, shallowRef } from 'vue'
import { getCurrentUserOrders, type OwnOrder, type OwnOrderQuery } from '@/api/vehicle/batches'
import { usePagedList, type PagedList } from '@/components/lists/usePagedList'
import { useScreen } from '@/shell/screen/useScreen'

const holds = (orders: OwnOrder[], { id }: OwnOrder) => orders.some((order) => order.id === id)

const filled = (order: OwnOrder): OwnOrder => ({
  ...order,
  vinNumber: order.vinNumber || '无',
  userName: order.userName || '无',
  mortgagee: order.mortgagee || '无',
})

/** A list of the user's orders, and those that he has ticked: they stay ticked while he searches for others. */
export function useBatch(query: OwnOrderQuery) {
  const list: PagedList<OwnOrder> = usePagedList({
    find: (page, text) => getCurrentUserOrders(query, page, text),
    // New orders push known ones onto the next page: those are listed already.
    shown: (orders) => orders.filter((order) => !holds(list.rows, order)).map(filled),
    failed: '',
  })
  useScreen({ load: () => list.search('') })

  const chosen = shallowRef<OwnOrder[]>([])
  const isChosen = (order: OwnOrder) => holds(chosen.value, order)
  const hasAll = computed(() => chosen.value.length === list.rows.length && list.rows.every(isChosen))

  function toggle(order: OwnOrder) {
    chosen.value = isChosen(order)
      ? chosen.value.filter(({ id }) => id !== order.id)
      : [...chosen.value, order]
  }
  const toggleAll = () => void (chosen.value = hasAll.value ? [] : [...list.rows])

  return reactive({ list, chosen, hasAll, isChosen, toggle, toggleAll })
}

export type Batch = ReturnType<typeof useBatch>

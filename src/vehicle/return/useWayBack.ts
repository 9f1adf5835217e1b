import { onActivated } from 'vue'
import { onBeforeRouteLeave } from 'vue-router'
import { cameFrom } from '@/shell/router/navigation'
import { closePage } from '@/shell/screen/exits'
import { useScreenState } from '@/shell/screen/screenState'
import { useLeave } from '@/shell/screen/useLeave'

/** A result that has been handed in is no place to go back to: the way leads on to where the user began. */
export function useWayBack(id: string) {
  const screen = useScreenState()
  const leave = useLeave()
  let fromSubmitPage = false

  function noteEntry() {
    if (!cameFrom('/vehicleBusiness/exampleDiagram'))
      fromSubmitPage = cameFrom(`/vehicleBusiness/orderSubmit/${id}`)
  }
  noteEntry()
  onActivated(noteEntry)

  onBeforeRouteLeave((to, { query }) => {
    // A held screen stays by itself.
    if (!fromSubmitPage || screen.held || to.name === 'exampleDiagram') return true
    if (query.type === 'fromOrderDetail')
      return to.name === 'vehicleOrderDetail' || { name: 'vehicleOrderDetail', params: { id }, replace: true }
    if (query.type !== 'fromOrderList') return true
    leave(closePage())
    return false
  })
}

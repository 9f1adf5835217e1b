import { onActivated } from 'vue'
import { onBeforeRouteLeave } from 'vue-router'
import { cameFrom } from '@/shell/router/navigation'
import { closePage } from '@/shell/screen/exits'
import { useScreenState } from '@/shell/screen/screenState'
import { useLeave } from '@/shell/screen/useLeave'

/**
 * After "提交并归还" a step back skips the submitted result and leads to where the user came from: the order's detail or
 * the phone's list.
 */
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
    // While the screen is held, its host refuses the step back.
    if (!fromSubmitPage || screen.held || to.name === 'exampleDiagram') return true
    if (query.type === 'fromOrderDetail')
      return to.name === 'vehicleOrderDetail' || { name: 'vehicleOrderDetail', params: { id }, replace: true }
    if (query.type !== 'fromOrderList') return true
    leave(closePage())
    return false
  })
}

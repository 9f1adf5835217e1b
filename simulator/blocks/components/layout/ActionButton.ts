import ActionButton from '@/components/layout/ActionButton.vue'
import { block } from '../../block'

const action = (running: boolean) => ({ run() {}, running })

export default block(ActionButton, {
  resting: { action: action(false), text: '提交' },
  running: { action: action(true), text: '提交' },
})

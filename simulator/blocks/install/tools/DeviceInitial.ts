import DeviceInitial from '@/install/tools/DeviceInitial.vue'
import { block } from '../../block'

export default block(DeviceInitial, { 'moves a device to the platform': {} })

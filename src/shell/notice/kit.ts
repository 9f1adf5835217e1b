// Vant's toasts and dialogs with their styles: imported lazily, since most orders are opened without one.
import 'vant/es/dialog/style'
import 'vant/es/toast/style'

export { openQuestion } from './openQuestion'
export { closeDialog, showDialog } from 'vant/es/dialog'
export { closeToast, showToast } from 'vant/es/toast'

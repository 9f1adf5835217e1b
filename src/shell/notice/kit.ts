// The kit's notices and dialogs with their styles, apart from the entry: most openings need none of them.
import 'vant/es/dialog/style'
import 'vant/es/toast/style'

export { openQuestion } from './openQuestion'
export { closeDialog, showDialog } from 'vant/es/dialog'
export { closeToast, showToast } from 'vant/es/toast'

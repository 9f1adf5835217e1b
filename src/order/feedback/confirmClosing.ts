import { confirmDialog } from '@/shell/notice'

/** The question before a feedback that asks for the order to be closed. */
export const confirmClosing = () =>
  confirmDialog({ title: '提示', message: '您请求了关闭工单，该工单将移交后台处理' })

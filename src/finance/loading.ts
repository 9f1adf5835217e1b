import type { Check } from '@/shell/screen/checks'
import type { Screen } from '@/shell/screen/useScreen'

export const notLoaded = '数据尚未完成加载，请稍后'

/** Sent any sooner, a form would make a second record or overwrite the stored one with nothing. */
export const isLoaded = (screen: Screen): Check => ({ fails: () => !screen.data, text: notLoaded })

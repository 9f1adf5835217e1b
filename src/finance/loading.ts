import type { Check } from '@/shell/screen/checks'
import type { Screen } from '@/shell/screen/useScreen'

export const notLoaded = '数据尚未完成加载，请稍后'

/** Refuses to send a form before its record has loaded: that would create a second record or empty the stored one. */
export const isLoaded = (screen: Screen): Check => ({ fails: () => !screen.data, text: notLoaded })

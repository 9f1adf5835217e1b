import { failureToast } from '@/shell/http'
import type { Check } from '@/shell/screen/checks'
import type { Screen } from '@/shell/screen/useScreen'

export const notLoaded = '数据尚未完成加载，请稍后'

/** Sent any sooner, a form would make a second record or overwrite the stored one with nothing. */
export const isLoaded = (screen: Screen): Check => ({ fails: () => !screen.data, text: notLoaded })

/** For one request among several of a load: tells which one has failed, and fails the load. */
export const failsWith =
  (context: string) =>
  (failure: unknown): never => {
    failureToast(context)(failure)
    throw failure
  }

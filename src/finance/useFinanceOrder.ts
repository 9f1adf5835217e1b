import type { FinanceOrder } from '@/api/finance/orders'
import { useScreenState } from '@/shell/screen/screenState'
import { useScreen, type Screen, type ScreenOptions } from '@/shell/screen/useScreen'
import { useOrderSource } from './orderSource'

interface Options extends Omit<ScreenOptions<FinanceOrder>, 'offline'> {
  /** The page takes the borrower's name as its title. */
  titled?: boolean
}

export function showBorrower({ basicModule }: FinanceOrder): void {
  document.title = basicModule.financeInfo.borrowerName || document.title
}

/** A screen whose record is a finance order. Offline it waits for no login and has no watermark. */
export function useFinanceOrder(id: string, { titled, ...options }: Options = {}): Screen<FinanceOrder> {
  const source = useOrderSource()
  const screenState = useScreenState()
  return useScreen({
    load: () => source.load(id),
    failed: '获取工单信息失败,',
    ...options,
    loaded(order) {
      if (titled && !screenState.left) showBorrower(order)
      options.loaded?.(order)
    },
    offline: source.offline,
    watermark: options.watermark && !source.offline,
  })
}

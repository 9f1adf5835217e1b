import type { BatchOrder } from '@/api/vehicle/feedback'
import type { StockFile } from '@/api/vehicle/orders'
import { addToStore } from '@/shell/store'

interface Records {
  /** The documents from stock that were chosen for an order. */
  paperDetail: StockFile[]
  scrollPosition: { scrollPositionX: number; scrollPositionY: number }
  /** The orders whose documents are returned together. */
  returnOrderList: { id: string }[]
  /** The orders that are rescheduled together. */
  feedbackOrderList: BatchOrder[]
  /** The contacts who can agree to the new date for all of these orders. */
  linkManList: string[]
}

const startValues: Records = {
  paperDetail: [],
  scrollPosition: { scrollPositionX: 0, scrollPositionY: 0 },
  returnOrderList: [],
  feedbackOrderList: [],
  linkManList: [],
}

export const appStore = addToStore(startValues, ({ replace, empty }) => ({
  setPaperDetailList: replace('paperDetail'),
  clearPaperDetailList: empty('paperDetail'),
  setScrollPosition: replace('scrollPosition'),
  setReturnOrderList: replace('returnOrderList'),
  clearReturnOrderList: empty('returnOrderList'),
  setFeedbackOrderList: replace('feedbackOrderList'),
  clearFeedbackOrderList: empty('feedbackOrderList'),
  setLinkManList: replace('linkManList'),
}))

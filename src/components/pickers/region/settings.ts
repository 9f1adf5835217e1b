export interface RegionSettings {
  title: string
  confirmBtnTxt: string
  cancelBtnTxt: string
  toolbarPosition: 'top' | 'bottom'
  /** The region to preselect, and the anchor of the show types 1, 2 and 4. */
  currentCode: string
  /** The name of an order's district, which is offered even if the table lacks its code. */
  currentName: string
  /** What to preselect, the best first, when the columns don't have `currentCode`: some orders carry other codes. */
  otherwise: string[]
  /** 1: the anchor and its neighbours; 2: two columns around it; 3: all three columns; 4: what lies within it. */
  showType: 1 | 2 | 3 | 4
  readonly: boolean
  /** Codes of regions that can't be chosen, at any level. */
  disabledOptions: string[]
  itemHeight: number
  visibleCount: number
  swipeDuration: number
  /** A tap on the title turns it into a search box. */
  openSearch: boolean
  noticeText: string
  hotCityText: string
  /** Names or codes; the first twelve count. */
  popularCityList: string[]
  showResetBtn: boolean
  /** Offers to take the region from an address that the user has copied. */
  openClipboardFunction: boolean
  /** Every column begins with a row that stands for no choice. */
  openColumnsPlaceholder: boolean
  columnsPlaceholderText: string
}

const defaults: RegionSettings = {
  title: '请选择省市区',
  confirmBtnTxt: '确认',
  cancelBtnTxt: '取消',
  toolbarPosition: 'top',
  currentCode: '',
  currentName: '',
  otherwise: [],
  showType: 3,
  readonly: false,
  disabledOptions: [],
  itemHeight: 44,
  visibleCount: 6,
  swipeDuration: 1000,
  openSearch: false,
  noticeText: '',
  hotCityText: '热门城市',
  popularCityList: [],
  showResetBtn: false,
  openClipboardFunction: false,
  openColumnsPlaceholder: false,
  columnsPlaceholderText: '请选择',
}

/** A key without a value keeps its default, like one that is left out. */
export const regionSettings = (given: Partial<RegionSettings> = {}): RegionSettings => ({
  ...defaults,
  ...Object.fromEntries(Object.entries(given).filter(([, value]) => value != null)),
})

import type { MallGoods } from '@/api/install/mall'
import type { ResourceItem } from '@/api/resource'
import { addToStore } from '@/shell/store'

type Car = Record<
  'carBrandId' | 'carBrandName' | 'carSeriesId' | 'carSeriesName' | 'carModelId' | 'carModelName',
  string | null
>

/** The car that was chosen last, with two marks for the screen that asked for the choice. */
export interface ChosenCar extends Car {
  carFullName?: string | null
  carYear?: number | null
  /** The user chose a car when the screen "车型选择" was last open. */
  vehicleMark?: boolean
  /** The screen "车型选择" was open, and the asking screen has not taken note of it yet. */
  isSelectVehicle?: boolean
}

/** A video or a sound recording. */
export type MediaFile = ResourceItem & { isVideo: boolean; name: string }

interface Records {
  GoodsList: Partial<MallGoods>[]
  /** The rule of the photo that is being taken. */
  templateImgModel?: { remindContent?: string; accessoryName?: string; name?: string; remark?: string }
  PayMentData: { workOrderId?: string; payBodyMsg?: string; appCode?: string }
  MediaList: MediaFile[]
  AttachmentImgList: ResourceItem[]
  tempCarInfo: ChosenCar
}

const noCar: Car = {
  carBrandId: null,
  carBrandName: null,
  carSeriesId: null,
  carSeriesName: null,
  carModelId: null,
  carModelName: null,
}

const startValues: Records = {
  GoodsList: [],
  templateImgModel: {},
  PayMentData: {},
  MediaList: [],
  AttachmentImgList: [],
  tempCarInfo: { ...noCar },
}

export const appStore = addToStore(startValues, ({ records, replace, merge, append, empty }) => ({
  setGoods: replace('GoodsList'),
  setTemplateImg: replace('templateImgModel'),
  getPayData: replace('PayMentData'),
  setMediaList: append('MediaList'),
  clearMediaList: empty('MediaList'),
  setAttachmentImgList: append('AttachmentImgList'),
  clearAttachmentImgList: empty('AttachmentImgList'),
  setTempCarInfo: merge('tempCarInfo'),
  clearTempCarInfo: () => void (records.tempCarInfo = { ...noCar, carFullName: null }),
}))

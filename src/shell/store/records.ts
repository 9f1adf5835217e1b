type Texts<Names extends string> = { [Name in Names]: string | null }
type Car = Texts<
  'carBrandId' | 'carBrandName' | 'carSeriesId' | 'carSeriesName' | 'carModelId' | 'carModelName'
>

const blank = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, null])) as Record<Name, null>

/** The car that was chosen last; the screens that ask for one leave their marks on it. */
export interface ChosenCar extends Car {
  carFullName?: string | null
  carYear?: number | null
  /** A choice was confirmed during the last visit to the choice of cars. */
  vehicleMark?: boolean
  /** The choice of cars was shown since the asking screen last looked. */
  isSelectVehicle?: boolean
}

/** The form of a new order; creation posts it as it is. */
export interface AddOrderInfo {
  goodsMark: boolean | null
  lockCust: boolean | null
  lockStore: boolean | null
  settleMark?: boolean | null
  isShowBusiness?: boolean | null
  currentPosition: number | null
  goodsSource: number | null
  insuranceName: string | null
  insuranceType: number | null
  workOrderInfo: Texts<
    | 'appCode'
    | 'customerId'
    | 'customerName'
    | 'custStoreId'
    | 'custStoreName'
    | 'custSettleId'
    | 'custSettleName'
    | 'balanceTypeName'
    | 'installTime'
    | 'remark'
    | 'proCode'
    | 'proName'
    | 'cityCode'
    | 'cityName'
    | 'areaCode'
    | 'areaName'
    | 'installAddress'
    | 'linkMan'
  > & {
    orderType: string
    orderTypeName: string
    custCoopType: number | null
    sourceType: number | null
    custStoreCode?: string | null
    isCustomer?: number | boolean | null
    linkTel?: string | null
  }
  workCarInfo: Partial<Car> &
    Partial<Texts<'plateNumber' | 'vinNumber' | 'userName' | 'userTel' | 'engineNumber'>> & {
      carFullName: string | null
      carType: number | null
    }
  workServiceInfo: { privoder: number | null; serviceType: number | null }
  /** Nothing for a car without insurance. */
  workCreditInfo: {
    idType?: number | null
    idNumber?: string | null
    ticketPrice?: string | null
    payType?: number | null
    loanPeriod?: string | number | null
    loanPrice?: string | number | null
  } | null
  workFeeInfo: { payType?: number | null; payTypeName?: string | null }
  remarkInfo: { type?: number | null; remark?: string | null }
  workGoodsInfo: object[]
  custColumnInfo: { typeCode: string; typeName: string; value: string }[]
  workTagInfo: Texts<'typeCode' | 'typeName'>
}

/** What screens hand to each other. Lists of the servers' records are typed by the screens that share them. */
export interface Records {
  GoodsList: object[]
  /** How the photo that is being taken should look; new files are stamped with it. */
  templateImgModel?: { remindContent?: string; accessoryName?: string; name?: string; remark?: string }
  PayMentData: { workOrderId?: string; payBodyMsg?: string; appCode?: string }
  MediaList: object[]
  AttachmentImgList: object[]
  tempCarInfo: ChosenCar
  addOrderInfo: AddOrderInfo
  businessPersonInfo: {
    showBusinessSelection: boolean
    changePersonInfo: { userId?: string; userName?: string; loginName?: string }
  }
  /** The visit recorder: it runs on while other screens are shown. */
  recordController: {
    /** Whole seconds. */
    timer: number
    timerObj: ReturnType<typeof setInterval> | null
    recordStatus: boolean
    record: { remark: string; resourceId?: string; url?: string }
  }
  rejectInfo: { operateTime?: string; operator?: string; reason?: string }[]
  paperDetail: object[]
  scrollPosition: { scrollPositionX: number; scrollPositionY: number }
  returnOrderList: object[]
  feedbackOrderList: object[]
}

export const noCar = (): ChosenCar =>
  blank('carBrandId', 'carBrandName', 'carSeriesId', 'carSeriesName', 'carModelId', 'carModelName')

export const startValues = (): Records => ({
  GoodsList: [],
  templateImgModel: {},
  PayMentData: {},
  MediaList: [],
  AttachmentImgList: [],
  tempCarInfo: noCar(),
  addOrderInfo: {
    goodsMark: false,
    lockCust: false,
    lockStore: false,
    currentPosition: 0,
    ...blank('goodsSource', 'insuranceName', 'insuranceType'),
    workOrderInfo: {
      ...blank('appCode', 'customerId', 'customerName', 'custStoreId', 'custStoreName'),
      ...blank('custSettleId', 'custSettleName', 'custCoopType'),
      orderType: config.ORDERTYPECODE_INSTALL,
      orderTypeName: '自营安装',
      ...blank('installTime', 'remark'),
      sourceType: 0,
      ...blank('balanceTypeName', 'proCode', 'proName', 'cityCode', 'cityName', 'areaCode', 'areaName'),
      ...blank('installAddress', 'linkMan'),
    },
    workCarInfo: blank('carFullName', 'carType'),
    workServiceInfo: blank('privoder', 'serviceType'),
    workCreditInfo: {},
    workFeeInfo: {},
    remarkInfo: {},
    workGoodsInfo: [],
    custColumnInfo: [],
    workTagInfo: blank('typeCode', 'typeName'),
  },
  businessPersonInfo: { showBusinessSelection: false, changePersonInfo: {} },
  recordController: { timer: 0, timerObj: null, recordStatus: false, record: { remark: '' } },
  rejectInfo: [],
  paperDetail: [],
  scrollPosition: { scrollPositionX: 0, scrollPositionY: 0 },
  returnOrderList: [],
  feedbackOrderList: [],
})

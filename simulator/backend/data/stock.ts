import { pileCodes } from './pileStock'

/** Devices and cards in the warehouses, as the code search finds them. */
export interface StockCode {
  MaterialID: string
  MaterialName: string
  MaterialNO: string
  StockLocationId: string
  StockLocationName: string
}

export const warehouses = [
  { Id: 'WH1', Name: '苏州一级仓' },
  { Id: 'WH9', Name: '杭州一级仓' },
]

const codes = (
  MaterialID: string,
  MaterialName: string,
  first: number,
  count: number,
  warehouse: number,
): StockCode[] =>
  Array.from({ length: count }, (_, place) => ({
    MaterialID,
    MaterialName,
    MaterialNO: String(first + place),
    StockLocationId: warehouses[warehouse].Id,
    StockLocationName: warehouses[warehouse].Name,
  }))

export const materials = {
  wired: 'M-GPS-W',
  wireless: 'M-GPS-N',
  card: 'M-SIM',
}

const devices = [
  ...codes(materials.wired, '有线定位终端 W200', 860000000000051, 8, 0),
  ...codes(materials.wired, '有线定位终端 W200', 860000000000071, 4, 1),
  ...codes(materials.wireless, '无线定位终端 N35', 860000000000151, 8, 1),
  ...codes(materials.wireless, '无线定位终端 N35', 860000000000171, 4, 0),
]

/** Two devices for trying out errors: one never answers the power-cut test, the other's SIM card is not in stock. */
export const silentDevice = '860000000000057'
const deviceWithoutStockedCard = '860000000000058'

/** The SIM card that sits in a device of the stock: …053 in …051. */
export const cardIn = (deviceNumber: string) =>
  devices.some(({ MaterialNO }) => MaterialNO === deviceNumber)
    ? `8986${String(Number(deviceNumber.slice(-3)) + 2).padStart(16, '0')}`
    : null

export const stock: StockCode[] = [
  ...devices,
  ...devices
    .filter(({ MaterialNO }) => MaterialNO !== deviceWithoutStockedCard)
    .map((device) => ({
      ...device,
      MaterialID: materials.card,
      MaterialName: '物联网卡',
      MaterialNO: cardIn(device.MaterialNO)!,
    })),
  ...pileCodes,
]

export const goods = [
  {
    Id: 'P1',
    GoodsId: 'G1',
    GoodsName: '有线定位终端 W200',
    SaleName: '有线标准版',
    GoodsPrice: 260,
    GoodsType: '0',
  },
  {
    Id: 'P2',
    GoodsId: 'G2',
    GoodsName: '无线定位终端 N35',
    SaleName: '无线长待机版',
    GoodsPrice: 198,
    GoodsType: '0',
  },
  {
    Id: 'P11',
    GoodsId: 'G11',
    GoodsName: '更换电源线束',
    SaleName: '更换电源线束',
    GoodsPrice: 60,
    GoodsType: '12',
  },
  {
    Id: 'P12',
    GoodsId: 'G12',
    GoodsName: '更换备用电池',
    SaleName: '更换备用电池',
    GoodsPrice: 45,
    GoodsType: '12',
  },
  {
    Id: 'P13',
    GoodsId: 'G13',
    GoodsName: '前挡隔热膜',
    SaleName: '前挡隔热膜（高透）',
    GoodsPrice: 680,
    GoodsType: '13',
  },
  {
    Id: 'P14',
    GoodsId: 'G14',
    GoodsName: '侧后挡隔热膜',
    SaleName: '侧后挡隔热膜',
    GoodsPrice: 520,
    GoodsType: '13',
  },
  {
    Id: 'P15',
    GoodsId: 'G15',
    GoodsName: '全车漆面保护膜',
    SaleName: '漆面保护膜（全车）',
    GoodsPrice: 8600,
    GoodsType: '13',
  },
]

import { materials } from '../../data/stock'
import { envelope } from '../../envelope'
import type { Feature } from '../../feature'

const plans = {
  'JX010100-F01': '免费更换',
  'JX010200-F02': '付费更换主机和卡',
  'JX010300-F03': '付费更换主机',
  'JX010400-F04': '付费更换卡',
  'JX010500-F05': '现场修复',
  'JX010600-F00': '未检修',
  'JX020100-F01': '免费更换',
  'JX020200-F05': '现场修复',
  'JX030100-F01': '更换设备',
  'JX030200-F06': '付费维修',
  'JX030300-F00': '未检修',
  'JX040100-F07': '更换设备',
  'JX040200-F05': '现场修复',
}

const faults = {
  设备故障: ['主机不上线', '主机不定位', '卡无法通信'],
  线路问题: ['电源线松脱', '保险丝熔断', '搭铁不良', '线路被剪断', '继电器故障', '天线脱落', '接线错误'],
  外部原因: ['信号屏蔽', '设备被拆除', '设备进水', '车辆亏电', '车辆长期停放地库'],
  其他: ['设备正常', '未见到车辆', '其他（可编辑）', '设备丢失'],
}

const entry = (code: string, name: string, parentId: string | null = null) => ({
  id: code,
  code,
  name,
  parentId,
})

/** The goods that a customer pays for, in the order of their `PayListType`, which starts at 1. */
const paidGoods = [
  { name: '有线定位终端 W200（含卡）', price: 260, pieces: [materials.wired, materials.card] },
  { name: '有线定位终端 W200（不含卡）', price: 200, pieces: [materials.wired] },
  { name: '物联网卡（三年）', price: 80, pieces: [materials.card] },
].map((goods, place) => ({ ...goods, type: place + 1, id: `PP${place + 1}` }))

/** What can be found on a device, what can be done about it, and what that costs. */
export default {
  dictionary: {
    JX: Object.entries(plans).map(([code, name]) => entry(code, name)),
    FixDesc: Object.entries(faults).flatMap(([kind, names], place) => {
      const parent = `FixDesc0${place + 1}`
      return [
        entry(parent, kind),
        ...names.map((name, child) => entry(`${parent}0${child + 1}00`, name, parent)),
      ]
    }),
  },
  controller(on) {
    const mall = on.at('mall')
    mall.post(
      'OutInterfaceByQnsc/GetGoodsPriceListByPay',
      { MaterialTypeCode: 'text', CustSettleId: 'text', PayListType: 'number' },
      ({ given }) =>
        envelope(
          paidGoods
            .filter(({ type }) => type === given.PayListType)
            .map(({ id, name, price }) => ({
              GoodsPriceId: id,
              GoodsId: `G-${id}`,
              GoodsPrice: price,
              GoodsType: 0,
              GoodsName: name,
              SaleName: name,
            })),
        ),
    )
    mall.post(
      'OutInterfaceByQnsc/GetGoodsPriceDetailByPay',
      { CustomerId: 'text', GoodsPriceId: 'text' },
      ({ given }) =>
        envelope(
          paidGoods
            .find(({ id }) => id === given.GoodsPriceId)
            ?.pieces.map((MaterialId) => ({
              MaterialId,
              MaterialTypeCode: MaterialId === materials.card ? '01020804' : '010101',
            })) ?? null,
        ),
    )
    mall.post('OutInterface/GetReplaceMaterielByQuery', { CustId: 'text', MaterielId: 'text' }, ({ given }) =>
      envelope({ MaterielIds: [given.MaterielId] }),
    )
  },
} satisfies Feature

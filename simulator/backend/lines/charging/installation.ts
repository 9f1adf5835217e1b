import { people } from '../../../shared/people'
import { entries } from '../../data/dictionary'
import { pileWarehouses } from '../../data/pileStock'
import { envelope } from '../../envelope'
import type { Feature } from '../../feature'
import { settings } from '../../settings'

const classes = [
  ['充电桩', 'CDZ', '甲方提供-推广出库', '台'],
  ['充电桩立柱', 'LZ', '甲方提供-推广出库', '根'],
  ['漏保', 'LB', '安装人员自备-不出库', '个'],
  ['电缆', 'DL', '其他', '米'],
]

const product = (materialId: string, skuName: string, mateName: string, classCode = 'CDZ', more = {}) => {
  const [typeName, typeCode, , materialUnits] = classes.find(([, code]) => code === classCode)!
  return {
    materialId,
    skuName,
    mateName,
    materialUnits,
    materialType: { typeName, typeCode },
    auditState: 1,
    isDisable: false,
    materialPrice: 0,
    isCodeSingle: skuName.includes('含编码'),
    ...more,
  }
}

const products = [
  product('M-PLAIN', '充电桩_星驰_7kW', '星驰 7kW 随车桩'),
  product('M-OLD', '充电桩_星驰_3.5kW', '星驰 3.5kW 旧款桩', 'CDZ', { isDisable: true }),
  product('M-LANTU', '充电桩_澜图_7kW', '澜图 7kW 随车桩'),
  product('M-PILE', '充电桩（含编码）_星驰_7kW', '7kW 交流充电桩'),
  product('M-POST', '立柱_1.5m', '充电桩立柱', 'LZ'),
  product('M-RCD', '漏保_2P', '漏电保护器', 'LB'),
  product('M-CABLE', '电缆_3x6', '电缆', 'DL'),
]

/** 孙琪 keeps one warehouse, 张三 two, all others none. */
const kept: Partial<Record<string, typeof pileWarehouses>> = {
  [people.dora.userName]: pileWarehouses.slice(0, 1),
  [people.anna.userName]: pileWarehouses.slice(1),
}

export default {
  dictionary: {
    ChargingPile_AuxMaterialBrand: entries('AuxBrand', ['漏保']),
    AuxBrand000: entries('BreakerBrand', ['安盾', '恒达电气', '其他']),
    BreakerBrand000: entries('BreakerSizeA', ['2P 32A', '2P 40A']),
    BreakerBrand001: entries('BreakerSizeB', ['2P 40A', '4P 63A']),
    BreakerBrand002: entries('BreakerSizeC', ['2P 32A', '2P 40A', '4P 63A']),
    ChargingPile_AuxMaterialSpec: entries('AuxSize', ['充电桩立柱']),
    AuxSize000: entries('PostSize', ['1.2 米', '1.5 米']),
    RejectResult: entries('Reject', ['照片不清晰', '编码不符', '走线不规范', '辅料有误']),
  },
  controller(on) {
    on.at('mall').post(
      'OutInterface/GetChargeGoodsPriceInfo',
      {
        CustSettleId: 'text',
        BrandCode: 'text',
        CostLengthCode: 'text',
        UsePowerCode: 'text',
        GoodsType: 'number',
      },
      ({ given: { UsePowerCode } }) =>
        envelope(
          // Nobody has priced 21 kW.
          UsePowerCode === 'GONGL003'
            ? null
            : {
                GoodspriceExtra: {
                  id: `P41-${UsePowerCode}`,
                  SaleName: '30 米安装套包',
                  GoodsPrice: 1200,
                  CompanyPackageLength: 30,
                  Warranty: 2,
                  PayPath: `C端->${settings.QNINFOS_BRANDNAME}`,
                  FactoryBrand: '星驰',
                  FactoryBrandCode: 'XC',
                },
                SettleInstallInfoList: classes.map(
                  ([MaterialClassName, MaterialClassCode, OutStockTypeName]) => ({
                    MaterialClassName,
                    MaterialClassCode,
                    OutStockTypeName,
                  }),
                ),
              },
        ),
    )
    on.at('product').get(
      'v1/materials/conditionsTopPagesize',
      { skuName: 'text?', classCode: 'text?', pageSize: 'text' },
      ({ given }) =>
        products.filter(
          ({ skuName, materialType }) =>
            skuName.includes(given.skuName ?? '') &&
            (!given.classCode || materialType.typeCode === given.classCode),
        ),
    )
    on.at('warehouse').post(
      'OutwardInterface/GetChildWarehouseInfo',
      { ManagerLoginName: 'text' },
      ({ given }) =>
        envelope(
          (kept[given.ManagerLoginName] ?? []).map(({ Id, Name, ParentId, ParentName }) => ({
            Id,
            WarehouseName: Name,
            ParentId,
            ParentWarehouseName: ParentName,
          })),
        ),
    )
  },
} satisfies Feature

/** The warehouses for charging piles and their spare parts. */
export const pileWarehouses = [
  { Id: 'W11', Name: '杭州余杭充电桩仓', ParentId: 'W1', ParentName: '华东充电桩总仓' },
  { Id: 'W12', Name: '杭州萧山备件仓', ParentId: 'W1', ParentName: '华东充电桩总仓' },
  { Id: 'W21', Name: '深圳龙岗周转仓', ParentId: 'W2', ParentName: '华南充电桩总仓' },
]

const material = (MaterialId: string, MaterialName: string, MaterialType: string, prefix?: string) => ({
  MaterialId,
  MaterialName,
  MaterialType,
  MaterialTypeCode: `T${MaterialId}`,
  IsCodeSingle: prefix ? 1 : 0,
  prefix,
})

export const pileMaterials = [
  material('M-PILE', '7kW 交流充电桩', '充电桩', 'PC'),
  material('M-BOARD', '主控板', '配件', 'MB'),
  material('M-GUN', '充电枪线 5m', '配件', 'QX'),
  material('M-SEAL', '防水密封圈', '耗材'),
]

/** The last warehouse is empty. */
export const stockedWarehouses = pileWarehouses.slice(0, 2)

/** PC-001 to PC-004 in the first warehouse, PC-101 to PC-104 in the second, and so on. */
export const pileCodes = stockedWarehouses.flatMap(({ Id, Name }, hundreds) =>
  pileMaterials.flatMap(({ MaterialId, MaterialName, prefix }) =>
    (prefix ? [1, 2, 3, 4] : []).map((number) => ({
      MaterialID: MaterialId,
      MaterialName,
      MaterialNO: `${prefix}-${hundreds}0${number}`,
      StockLocationId: Id,
      StockLocationName: Name,
    })),
  ),
)

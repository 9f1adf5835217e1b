import type { CodeTable } from '@/shell/display'

export const addressCondition: CodeTable<number> = [
  [1, '无应答'],
  [0, '有人'],
  [2, '失效'],
]

export const contactResult: CodeTable<number> = [
  [1, '接通'],
  [0, '无应答'],
  [2, '失效'],
]

export const relationshipType: CodeTable<number> = [
  [0, '本人'],
  [1, '配偶'],
  [2, '担保人'],
  [3, '辅助联系人'],
  [4, '其他'],
]

export const accessType: CodeTable<number> = [
  [0, '客户'],
  [1, '亲属'],
  [2, '共借人/担保人'],
]

export const reachable: CodeTable<number> = [
  [1, '可联'],
  [0, '失联'],
]

export const repaymentMethod: CodeTable<number> = [
  [0, '扣款卡'],
  [1, '对公账户'],
  [2, '微信公众号'],
  [3, '未确定'],
]

export const addressCategory: CodeTable<number> = [
  [0, '城市'],
  [1, '农村'],
  [2, '单位'],
]

export const addressType: CodeTable<number> = [
  [200, '户籍地址'],
  [201, '居住地址'],
  [202, '单位地址'],
  [203, '其他地址（居住）'],
  [204, '其他地址（单位）'],
  [205, '房产地址'],
  [206, '其他地址'],
]

export const intervieweeType: CodeTable<number> = [
  [0, '借款人'],
  [1, '共借人'],
  [2, '担保人'],
  [3, '亲友'],
  [4, '配偶'],
  [5, '承租人'],
  [6, '实际用车人'],
  [7, '申请人'],
  [8, '其他'],
]

export const tripMode: CodeTable<number> = [
  [0, '自驾'],
  [1, '非自驾'],
]

export const fileType: CodeTable<number> = [
  [0, '图片'],
  [1, '录音'],
  [2, '压缩文件'],
  [3, 'PDF文件'],
  [4, 'Excel文件'],
  [5, 'Word文件'],
  [6, '视频'],
]

export const marriageType: CodeTable<number> = [
  [0, '未婚'],
  [1, '已婚'],
  [2, '离异'],
  [3, '再婚'],
  [4, '丧偶'],
  [5, '其他'],
]

export const accidentType: CodeTable<number> = [
  [0, '无较大变故'],
  [1, '涉及钱财纠纷'],
  [2, '拘役/坐牢'],
  [3, '重疾/失能'],
  [4, '死亡'],
  [5, '多头贷'],
  [6, '其他'],
]

export const accidentTypeSQ: CodeTable<number> = [
  [0, '借贷人涉案'],
  [1, '配偶涉案'],
  [2, '担保人涉案'],
  [3, '借贷人死亡'],
  [4, '配偶死亡'],
  [5, '担保人死亡'],
  [6, '车辆抵债'],
  [7, '车辆涉案'],
  [8, '借贷人无工作单位'],
  [9, '配偶无工作单位'],
  [10, '担保人无工作单位'],
  [11, '其他'],
]

export const addressTopCode: CodeTable<number> = [
  [0, '地址存在且有效'],
  [1, '地址存在但无效'],
  [2, '地址虚假/不存在'],
]

export const addressChildCode: CodeTable<number> = [
  [0, '本人居住'],
  [1, '直系亲属/其他亲属居住'],
  [2, '无人居住'],
  [3, '地址拆迁'],
  [4, '客户已搬离'],
  [5, '空挂户'],
  [6, '地址不存在'],
  [7, '对外出租房'],
  [8, '尚在单位工作'],
  [9, '个体生意'],
  [10, '离职'],
  [11, '从未在此工作'],
  [12, '经营不善倒闭'],
  [13, '无此单位'],
  [14, '其他'],
]

export const siteContract: CodeTable<number> = [
  [0, '拨通'],
  [1, '未拨通'],
  [2, '未要求'],
]

export const formatRetrunStatus: CodeTable<string> = [
  ['0', '待提交'],
  ['1', '待审核'],
  ['2', '审核通过'],
  ['3', '审核通过（完成）'],
  ['4', '审核拒绝'],
]

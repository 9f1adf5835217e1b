import type { Site } from '@/api/charging/site'
import type { InfoLine } from '@/components/cards/infoRow'
import { bridge } from '@/shell/bridge'

const brandLink = 'chpBrandInfoURL'

const rows: [label: string, field: string][] = [
  ['品牌标准：', 'brandName'],
  ['品牌资料：', brandLink],
  ['充电桩类型：', 'chargerType'],
  ['套包长度（m）：', 'packageLength'],
  ['车主姓名：', 'chpCarUserName'],
  ['车主电话：', 'chpCarUserTel'],
  ['工单编号：', 'appCode'],
  ['车架号：', 'chpCarVinNumber'],
  ['车主位置：', 'serviceAddress'],
  ['车主微信号/群名：', 'wechatNumber'],
  ['带桩上门：', 'isWithPile'],
  ['是否自建房：', 'isSelfBuiltHouse'],
  ['车位：', 'carParkin'],
  ['保护箱：', 'protectionBox'],
  ['安装方式：', 'installType'],
  ['取电方式：', 'getElectricityType'],
  ['立表进度：', 'schedule'],
  ['电表类型：', 'electricityMetersType'],
  ['取电点位置：', 'powerPointLocation'],
  ['首联备注：', 'firstContactRemark'],
  ['勘测备注：', 'surveyRemark'],
]

export const siteLines = (site: Site): InfoLine[] =>
  rows.map(([label, field]) => {
    const line = { label, value: String(site[field] ?? '') }
    if (field !== brandLink || !line.value) return line
    const link = { text: '复制', open: () => bridge.copyText(line.value) }
    return { ...line, link, open: () => bridge.toBrowser(line.value) }
  })

/** The rows as text, to paste into a chat. The values false and 0 stay empty there. */
export const siteText = (site: Site) => rows.map(([label, field]) => label + (site[field] || '')).join('\n')

interface Rule {
  accessoryName: string
  remark?: string
  /** 1: one set for each device. */
  isBunding?: number
  isMultiImg?: number
  isWatermark?: number
  video?: true
}

const front: Rule = { accessoryName: '车头45度照片', remark: '需拍到完整车牌' }
const vin: Rule = { accessoryName: '车架号照片', remark: '前挡风玻璃下方或车门铭牌，17位清晰可见' }
/** The form reads the VIN from this photo. */
const together: Rule = { accessoryName: '人车三合一照片', remark: '车辆、设备与车架号同框' }
const device: Rule = { accessoryName: '设备安装位置照片', remark: '含设备编码', isBunding: 1, isMultiImg: 1 }

const rules: Record<string, Rule[]> = {
  '0101': [front, together, device],
  '0102': [front, device],
  '0103': [front, { ...device, accessoryName: '拆除后照片' }],
  '0104': [front, vin, device],
  '0301': [front, { accessoryName: '贴膜完成照片', isMultiImg: 1 }],
  '1404': [front, vin, { accessoryName: '绕车一周视频', video: true }],
  '6101': [front],
  '6102': [
    front,
    { accessoryName: '安装位置照片', remark: '设备与线束固定完成后拍摄', isMultiImg: 1, isWatermark: 1 },
  ],
  '6103': [front, { accessoryName: '检修照片', isMultiImg: 1 }],
  '6104': [front],
  '6105': [front, vin],
}

/** What must be photographed for an order of this type. */
export const attachmentRules = (orderType: string) =>
  (rules[orderType] ?? []).map(({ video, ...rule }) => ({
    remark: '',
    isBunding: 0,
    isMultiImg: 0,
    isOnSite: 0,
    isWatermark: 0,
    provider: 0,
    remindContent: '请在光线充足处拍摄，照片须清晰、完整，不得使用截图或翻拍。',
    url: `/phone/files/examples/${rule.accessoryName}.jpg`,
    resourceType: JSON.stringify([
      video ? { ExtName: 'mp4,mov', TypeName: '视频' } : { ExtName: 'jpg,png', TypeName: '图片' },
    ]),
    ...rule,
  }))

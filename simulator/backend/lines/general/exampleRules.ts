import { wanted } from '../../data/attachments'
import type { Feature } from '../../feature'

const documents = [
  { TypeName: '图片', ExtName: 'jpg,jpeg,png' },
  { TypeName: '文档', ExtName: 'pdf' },
]
const ofDevice = (name: string, remark: string) => ({ ...wanted(name, remark, 1, 2), remarkFrom: 0 })

/** The rules that the example form tries out: of fees, of install orders and of devices. */
export default {
  attachmentRules: {
    RTC20220307358: ({ serviceteam }) =>
      serviceteam === '1' ? [] : [wanted('费用凭证', '发票或收据', 1, 3, documents)],
    RTC202203080001: ({ orderType }) =>
      /^[06]10/.test(orderType) ? [wanted('车架号照片', '铭牌或前挡风玻璃下方', 1, 2)] : undefined,
    RTC20220307827: ({ devicetype }) =>
      devicetype
        ? [
            ofDevice('设备照片', '需拍到设备编号'),
            ...(devicetype === '0' ? [ofDevice('接线照片', '取电位置')] : []),
          ]
        : undefined,
  },
} satisfies Feature

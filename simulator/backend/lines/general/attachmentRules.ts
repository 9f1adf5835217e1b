import { wanted } from '../../data/attachments'
import type { Feature } from '../../feature'

export default {
  attachmentRules: {
    // The first rule is for each finished service subject, the second for the result as a whole.
    RTC202203080002: ({ serviceResult }) =>
      serviceResult === '1' ? [wanted('现场照片', '远近各一张', 2, 9)] : undefined,
    RTC202203080001: ({ orderType }) =>
      orderType === '9301' ? [wanted('盘点表', '签字页', 1, 3)] : undefined,
  },
} satisfies Feature

import InfoCard from '@/components/cards/InfoCard.vue'
import { always, infoLines, type InfoRow } from '@/components/cards/infoRow'
import { block } from '../../block'
import { long } from '../../samples'

interface Order {
  code?: string
  owner?: string
  phone?: string
  address?: string
  team?: string
}

const rows: InfoRow<Order>[] = [
  { label: '工单编号', value: ({ code }) => code, when: always, copy: true },
  { label: '车主', main: true, value: ({ owner }) => owner, tags: () => ['VIP', '老客户'] },
  { label: '电话', value: ({ phone }) => phone, dial: ({ phone }) => phone },
  { label: '施工地址', value: ({ address }) => address, copy: true },
  {
    label: '施工团队',
    value: ({ team }) => team,
    when: always,
    link: ({ team }) => (team ? { text: '联系', open: () => undefined } : undefined),
  },
]

export default block(
  InfoCard,
  {
    filled: {
      title: '基本信息',
      lines: infoLines(rows, {
        code: 'JX20261226000731',
        owner: '李娜',
        phone: '13812345678',
        address: long,
        team: '自有团队',
      }),
    },
    folding: { title: '基本信息', folds: true, open: true, lines: infoLines(rows, { owner: '李娜' }) },
    'almost empty': { title: '基本信息', lines: infoLines(rows, {}) },
    'long texts': {
      title: '车辆信息与施工要求（以客户确认单为准，变更须重新提交）',
      lines: infoLines(rows, { code: 'JX20261226000731'.repeat(3), owner: long, team: long }),
    },
  },
  { slots: { aside: '编辑' } },
)

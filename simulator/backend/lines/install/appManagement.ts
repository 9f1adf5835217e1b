import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { stock } from '../../data/stock'
import { inWorld, type World } from '../../world'

interface Exchange {
  person: string
  type: number
  sendMessage: string
  replyMessage: string
  mapUrl: string
}

const map = 'https://map.example.com/device/'

const answers = [
  (code: string, world: World) => ({
    replyMessage: `设备 ${code} <b style="color: #007d54">在线</b><br>${world.now.replace('T', ' ')}<br>江苏省苏州市吴中区东吴北路299号`,
    mapUrl: `${map}${code}`,
  }),
  (code: string) => ({
    replyMessage: `设备 ${code} 今日行驶 <b>3</b> 段：<ul><li>08:12 东吴北路 → 星湖街，14.2公里</li><li>12:05 星湖街 → 现代大道，6.8公里</li><li>17:48 现代大道 → 东吴北路，18.5公里</li></ul>`,
    mapUrl: code.endsWith('2') ? '' : `${map}${code}/track`,
  }),
]

const exchanges = inWorld<Exchange[]>((world) =>
  ['860000000000051', '860000000000052'].flatMap((code) =>
    answers.map((answer, type) => ({ person: 'U1', type, sendMessage: code, ...answer(code, world) })),
  ),
)

export default {
  controller(on) {
    on.get('AppManagement/GetReplyMessages', { type: 'number' }, ({ given, person, world }) =>
      exchanges(world).filter((past) => past.person === person.userId && past.type === given.type),
    )
    on.post(
      'AppManagement/DeviceMessageReply',
      { replyType: 'number', txtContent: 'text' },
      ({ given, person, world }) => {
        const { replyType: type, txtContent: code } = given
        if (!stock.some(({ MaterialNO }) => MaterialNO === code))
          throw new Refusal('未查询到该设备，请核对编码')
        const answer = answers[type](code, world)
        exchanges(world).push({ person: person.userId, type, sendMessage: code, ...answer })
        return { replyContent: answer.replyMessage, replyMapURL: answer.mapUrl }
      },
    )
  },
} satisfies Feature

import { h } from 'vue'
import type { MortgageInfo } from '@/api/vehicle/orders'
import { getOrderByRelationCode, getPostMortgageInfo, Relation } from '@/api/vehicle/take'
import CopyText from '@/components/cards/CopyText.vue'
import { confirmDialog, toast } from '@/shell/notice'
import { stopped, stopWith, useStopIfLeft } from '@/shell/screen/useAction'
import { parseJson } from '@/shell/util/parseJson'

/** Plain words, or a code that a tap copies. */
type Piece = string | { code: string }

const relatedText = (
  lead: string,
  named?: { appCode?: string | null; vin?: string | null } | false,
): Piece[] => [
  lead,
  ...(named
    ? ['（工单编号', { code: named.appCode ?? '' }, '、车架号', { code: named.vin ?? '' }, '，']
    : []),
  '需同一接单人办理，避免漏单或重复联系客户！',
]

async function relayWarning(id: string, mortgageJson: string) {
  const mortgage = parseJson<MortgageInfo | null | undefined>(mortgageJson, undefined)
  if (mortgage === undefined) {
    toast('车务数据解析失败')
    throw stopped
  }
  if (mortgage?.PostMortgage !== 1) return undefined
  const { relatedAppCode: appCode, vinNumber: vin } =
    (await getPostMortgageInfo(id).catch(stopWith(''))) ?? {}
  return relatedText(
    '本单为vu接力融工单，接单/派单后请关注与本单关联的工单',
    !!appCode && !!vin && { appCode, vin },
  )
}

interface Related {
  /** The warning for a commercial vehicle with a trailer; undefined for any other. */
  trailer: () => Promise<string | undefined> | string | undefined
  mortgageJson?: string | null
}

/** The first warning that applies. */
async function findWarning(id: string, { trailer, mortgageJson }: Related): Promise<Piece[] | undefined> {
  const relation = await getOrderByRelationCode(id).catch(() => undefined)
  const ofTrailer = await trailer()
  if (ofTrailer) return [ofTrailer]
  if (relation && relation.status !== Relation.none)
    return relatedText(
      '本单为组合科目工单，接单/派单后请关注与本单关联的工单',
      relation.status === Relation.known && relation,
    )
  return mortgageJson ? relayWarning(id, mortgageJson) : undefined
}

const draw = (piece: Piece) =>
  typeof piece === 'string' ? piece : h(CopyText, { text: piece.code, brief: true }, () => piece.code)

/** Warns of related orders that the same person must handle. Ends the running action unless the user confirms. */
export function useWarnings(id: string) {
  const stopIfLeft = useStopIfLeft()
  return async function passWarnings(related: Related): Promise<void> {
    const pieces = await findWarning(id, related)
    // Even without a warning: the screen may ask a question of its own next, and must not do so after it was left.
    stopIfLeft()
    if (pieces && !(await confirmDialog({ message: () => h('span', pieces.map(draw)), align: 'left' })))
      throw stopped
  }
}

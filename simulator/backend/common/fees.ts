import type { FeeLogEntry, ListedFee } from '../../../src/api/fees'
import { people } from '../../shared/people'
import type { Call } from '../api'
import type { Feature } from '../feature'
import { Refusal } from '../refusal'
import { orderOf } from '../workflow'
import { inWorld, type Wire, type World } from '../world'

type Application = ListedFee & Wire & { workOrderId: string; log: FeeLogEntry[] }

const FeeStatus = { withDrawn: 0, toBeReviewed: 1, approved: 2, auditRejection: 3 }

/** The fees that can be claimed for a finance visit, each once. */
const visitItems = ['住宿费', '拖车费', '开锁费'].map((feeItemName, place) => ({
  id: `FI-V${place + 1}`,
  feeItemName,
}))

function seeds(world: World): Application[] {
  const line = (personName: string, operationType: string, time: string, more = {}) => ({
    personName,
    operationType,
    insertTime: world.day(-1, time),
    result: null,
    remark: null,
    ...more,
  })
  const filedBy = ({ displayName }: (typeof people)[string], ...later: FeeLogEntry[]) => ({
    feeApplyTime: world.day(-1, '17:40'),
    log: [line(displayName, '提交', '17:40'), ...later],
  })
  const ruled = { workOrderId: 'G-4', payeeCode: people.anna.userName, payeeName: people.anna.displayName }
  return [
    {
      id: 'FA-1',
      feeItemId: 'FI-1',
      feeItemName: '远程费',
      applyFee: 86.4,
      feeValue: 80,
      ...ruled,
      auditStatus: FeeStatus.approved,
      lastAuditPersonName: '陈静',
      ...filedBy(people.anna, line('陈静', '审核', '18:15', { result: '通过', remark: '按 50 公里核定' })),
    },
    {
      id: 'FA-2',
      feeItemId: 'FI-3',
      feeItemName: '服务扣款',
      applyFee: -30.5,
      ...ruled,
      auditStatus: FeeStatus.toBeReviewed,
      ...filedBy(people.anna),
    },
    {
      id: 'FA-3',
      workOrderId: 'JR-6',
      feeItemId: 'FI-V2',
      feeItemName: '拖车费',
      applyReason: '车辆无法启动，需拖回停车场',
      auditStatus: FeeStatus.auditRejection,
      ...filedBy(people.hana, line('林芳', '审核', '19:02', { result: '驳回', remark: '请先与资方确认' })),
    },
  ]
}

const applications = inWorld((world) => new Map(seeds(world).map((one) => [one.id, one])))

export function applicationOf(world: World, id: string) {
  const found = applications(world).get(id)
  if (!found) throw new Refusal('费用申请不存在')
  return found
}

const ofOrder = (world: World, id: string) =>
  [...applications(world).values()].filter(({ workOrderId }) => workOrderId === orderOf(world, id).id)

const logLine = ({ world, person }: Call, operationType: string, remark?: string): FeeLogEntry => ({
  personName: person.displayName,
  operationType,
  insertTime: world.now,
  result: null,
  remark: remark ?? null,
})

const named = ({ id, feeItemId, feeItemName, feeApplyTime }: Application) => ({
  id,
  feeItemId,
  feeItemName,
  feeApplyTime,
})

export default {
  controller(on) {
    on.get('CostDetail/FeeApplyHis', { workOrderId: 'text' }, ({ world, given }) => ({
      data: ofOrder(world, given.workOrderId).map((one) => ({ ...named(one), auditStatus: one.auditStatus })),
    }))
    on.get('CostDetail/GetEnableFeeItem', { workOrderId: 'text' }, ({ world, given }) => {
      const claimed = ofOrder(world, given.workOrderId).filter(
        ({ auditStatus }) => auditStatus === FeeStatus.toBeReviewed || auditStatus === FeeStatus.approved,
      )
      return { data: visitItems.filter(({ id }) => !claimed.some(({ feeItemId }) => feeItemId === id)) }
    })
    on.get('CostDetail/getFeeApplyDetail', { Id: 'text' }, ({ world, given }) => {
      const found = applicationOf(world, given.Id)
      return { data: { ...named(found), applyReason: found.applyReason ?? null } }
    })
    on.get('CostDetail/GetFeeApplyLog', { Id: 'text' }, ({ world, given }) => ({
      data: applicationOf(world, given.Id).log,
    }))

    on.post('CostDetail/AddFeeApply', { workOrderId: 'text', id: 'text?', feeItemId: 'text?' }, (call) => {
      const { world, given } = call
      orderOf(world, given.workOrderId)
      if (!given.feeItemId) throw new Refusal('费用项目不能为空')
      if (!given.version && !given.applyReason) throw new Refusal('申请原因不能为空')
      if (given.version && !/^-?\d+(\.\d\d?)?$/.test(String(given.applyFee)))
        throw new Refusal('申请金额格式不正确')
      const earlier = given.id ? applicationOf(world, given.id) : undefined
      if (earlier && earlier.auditStatus !== FeeStatus.withDrawn) throw new Refusal('该申请已提交，不能修改')
      const id = given.id || `FA-N${world.asked}`
      applications(world).set(id, {
        feeApplyTime: world.now,
        ...given,
        id,
        auditStatus: FeeStatus.toBeReviewed,
        log: [...(earlier?.log ?? []), logLine(call, '提交')],
      })
    })
    on.post('CostDetail/CancelFeeApply', { Id: 'text', workOrderId: 'text', Reason: 'text' }, (call) => {
      const found = applicationOf(call.world, call.given.Id)
      if (found.auditStatus !== FeeStatus.toBeReviewed) throw new Refusal('该申请已处理，不能撤回')
      found.auditStatus = FeeStatus.withDrawn
      found.log.push(logLine(call, '撤回', call.given.Reason))
    })
    on.get('CostDetail/DeleteFeeApply', { Id: 'text' }, ({ world, given }) => {
      const { auditStatus } = applicationOf(world, given.Id)
      if (auditStatus !== FeeStatus.withDrawn && auditStatus !== FeeStatus.auditRejection)
        throw new Refusal('当前状态不能删除')
      applications(world).delete(given.Id)
    })
  },
} satisfies Feature

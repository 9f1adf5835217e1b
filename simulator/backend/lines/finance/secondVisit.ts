import type { FinanceResource } from '../../../../src/api/finance/orders'
import type { SecondVisitInfo } from '../../../../src/api/finance/secondVisit'
import { people } from '../../../shared/people'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import { inWorld, type World } from '../../world'
import { file } from './order'

type SecondVisit = SecondVisitInfo & { workOrderId: string }

const initiatorName = people.ivan.displayName

const secondVisits = inWorld((world): SecondVisit[] => [
  {
    id: 'EF-1',
    workOrderId: 'JR-12',
    initiatorName,
    initiateTime: world.day(-1, '17:30'),
    initiateRemark: '请再次上门核实车辆去向',
    submitStatus: 1,
    submitterName: people.hana.displayName,
    submitTime: world.day(-1, '20:10'),
    submitRemark: '车辆停放在小区地库，已拍照。',
    resourceList: [file(20, '地库车辆.jpg'), file(20, '二访录音.mp3', { duration: 96 })],
  },
  {
    id: 'EF-2',
    workOrderId: 'JR-11',
    initiatorName,
    initiateTime: world.day(-1, '18:00'),
    initiateRemark: '首访未见到本人，请晚间再访',
    submitStatus: 0,
    submitRemark: null,
    resourceList: null,
  },
])

const visitsOf = (world: World, id: string) =>
  secondVisits(world).filter(({ workOrderId }) => workOrderId === orderOf(world, id).id)

const isOpen = ({ submitStatus }: SecondVisit) => !submitStatus

export default {
  controller(on) {
    on.get('FinanceCommon/getSecondVisitInfo', { workOrderId: 'text' }, ({ world, given }) => {
      const visits = visitsOf(world, given.workOrderId)
      return visits.length ? visits : null
    })
    on.get(
      'FinanceCommon/getSecondVisitUnSubmitInfo',
      { workOrderId: 'text' },
      ({ world, given }) => visitsOf(world, given.workOrderId).find(isOpen) ?? null,
    )
    on.post(
      'FinanceCommon/submitSecondVisit',
      { workOrderId: 'text', id: 'text?', submitType: 'number', submitRemark: 'text?', resourceList: 'list' },
      ({ world, person, given: { id, workOrderId, submitType, submitRemark, resourceList } }) => {
        const all = secondVisits(world)
        const known = visitsOf(world, workOrderId).find((visit) => visit.id === id && isOpen(visit))
        if (id && !known) throw new Refusal('该二访已提交或不存在')
        const visit = known ?? { id: `EF-${all.length + 1}`, workOrderId, submitStatus: 0 }
        if (!known) all.push(visit)
        Object.assign(visit, {
          submitRemark: submitRemark || null,
          resourceList: resourceList.length ? (resourceList as FinanceResource[]) : null,
          ...(submitType && { submitStatus: 1, submitterName: person.displayName, submitTime: world.now }),
        })
      },
    )
  },
  buttons: ({ id, status }) =>
    [9, 11].includes(status) ? [{ text: '二访上传', path: `/financial/secondUpload/${id}` }] : [],
} satisfies Feature

import type { ResourceItem } from '../../../../src/api/resource'
import type { ServiceRecord, TollTagResult } from '../../../../src/api/vehicle/result'
import type { Person } from '../../../shared/people'
import { wanted } from '../../data/attachments'
import { entries } from '../../data/dictionary'
import { staff } from '../../data/staff'
import type { Feature } from '../../feature'
import { merge } from '../../merge'
import { Refusal } from '../../refusal'
import { settings } from '../../settings'
import { decide, orderOf } from '../../workflow'
import { inWorld, type DemoOrder, type World } from '../../world'
import { keepFilers } from './filing'
import { file, isActualPlace, keepActualPlace, recordOf, vehicleOrder, type Demo } from './order'
import { mortgagees } from './resultSources'

const methods = entries('HM', ['车管所', '邮政网点', '线上办理'])
const teams = entries('HT', ['自营团队', '合作代办'])
const subjectCodes: Record<string, string> = {
  备案: settings.SUBJECTCODE_BA,
  车辆抵押: settings.SUBJECTCODE_CLDY,
  解除车辆抵押: settings.SUBJECTCODE_JCCLDY,
  车辆过户: settings.SUBJECTCODE_BDGH,
}

const codeOf = (rows: { name: string; code: string }[], wantedName?: string | null) =>
  rows.find(({ name }) => name === wantedName)?.code ?? null

/** The filing data of the results, by order id. The order's detail doesn't include them. */
const filings = inWorld(() => new Map<string, ServiceRecord['funderRecordInfo']>())

function serviceRecord(world: World, order: DemoOrder): ServiceRecord & { workOrderId: string } {
  const record = recordOf(order)
  const { orderInfo, serviceInfo, workOrderRecordInfo: work, fileReceiveReturnInfo: documents } = record
  const { customerName, mortgagee, isExtraOrder } = orderInfo
  const { proCode, proName, cityCode, cityName, areaCode, areaName, address } =
    record.addressInfo.find(isActualPlace) ?? orderInfo
  const serviceId = staff.find(({ loginName }) => loginName === serviceInfo.serviceCode)?.id ?? null
  return {
    workOrderId: order.id,
    collectedTime: documents.collectedTime ?? null,
    returnState: documents.returnState,
    recordBasicInfo: {
      ...record.carInfo,
      customerName,
      customerId: 'CR0000052001',
      mortgagee,
      mortgageeCode: codeOf(mortgagees, mortgagee),
    },
    recordServiceInfo: { ...serviceInfo, serviceId, privoder: null },
    workOrderRecordInfo: {
      ...work,
      actualMortgagorCode: codeOf(mortgagees, work.actualMortgagor),
      handlingMethodCode: codeOf(methods, work.handlingMethodName),
      handlingTeamCode: codeOf(teams, work.handlingTeamName),
    },
    funderRecordInfo: {
      recordObject: null,
      funderRecorders: null,
      ...filings(world).get(order.id),
      proCode,
      proName,
      cityCode,
      cityName,
      areaCode,
      areaName,
      address,
    },
    bussinessJson: { ...record.policyInfo, isExtraOrder },
    recordSubjectDetails: record.recordInfo.map((subject) => ({
      ...subject,
      subjectCode: subjectCodes[subject.subjectName ?? ''] ?? 'S0',
    })),
    recordResourceInfo: record.resourceInfo,
    stockFiles: record.stockFiles,
    reserveFundInfo: null,
  }
}

/** Stores what the results of errands and toll tags share: person, remark, files. Submitting moves the order on. */
function takeResult(world: World, order: DemoOrder, person: Person, posted: ServiceRecord, stages: number[]) {
  if (![6, 12].includes(order.status)) throw new Refusal('工单状态已变更，请刷新后重试')
  const record = recordOf(order)
  const isOwn = ({ sourceType }: ResourceItem) => stages.includes(sourceType ?? 0)
  const { serviceCode, serviceName, remark } = posted.recordServiceInfo ?? {}
  if (posted.type && !serviceCode) throw new Refusal('服务人员不能为空')
  record.serviceInfo = { serviceCode, serviceName, remark }
  record.resourceInfo = [
    ...record.resourceInfo.filter((one) => !isOwn(one)),
    ...(posted.recordResourceInfo ?? []).filter(isOwn),
  ]
  if (!posted.type) return
  decide(world, order, person, ({ code }) => code === 'PASS')
  record.orderInfo.completeTime = world.now
}

const posting = {
  type: 'number',
  workOrderId: 'text',
  recordServiceInfo: 'record',
  recordResourceInfo: 'list',
} as const

const faulted = (world: World): Demo => ({
  id: 'CW-Q1',
  status: 9,
  carInfo: { userName: '蒋文涛', plateNumber: '粤B2E903', vinNumber: 'LVGBM51K5KG158302' },
  resourceInfo: [file(5, '行驶证'), file(6, '收件凭证'), file(12, '登记证书'), file(13, '退办单')],
  staffCheck: {
    distributePerson: '王五',
    distributePersonCode: 'wangwuab12',
    recordPerson: '李伟',
    recordPersonCode: 'liwei01',
    servicePerson: '李伟',
    servicePersonCode: 'liwei01',
    appraisalStatus: 1,
    recordTime: world.day(-1, '15:18'),
    auditEditRemark: null,
    receiptAuditState: 0,
    receiptRejectReason: '收件凭证未拍到登记证书编号',
    resultAuditState: 0,
    resultRejectReason: '登记证书抵押页反光，看不清登记日期',
  },
})

export default {
  dictionary: { HandleMethod7101: methods, HandleTeam7101: teams },
  attachmentRules: {
    RTC202211091019: () => [wanted('登记证书', '需拍到登记栏', 1, 6), wanted('受理回执', '', 0, 3)],
  },
  orders: (world) =>
    [
      { id: 'CW-R1', ready: true, subjects: ['解除车辆抵押', '车辆过户'] },
      { id: 'CW-R2', ready: true, subjects: ['备案'], carInfo: { plateNumber: null, vinNumber: null } },
      faulted(world),
    ].map((demo) => vehicleOrder(world, demo)),

  controller(on) {
    on.get('CarAgentOrder/GetAgentOrderRecordDetail', { workOrderId: 'text' }, ({ world, given }) =>
      serviceRecord(world, orderOf(world, given.workOrderId)),
    )

    on.post('CarAgentOrder/CarAgentOrderRecord', posting, ({ world, person, given, body }) => {
      const order = orderOf(world, given.workOrderId)
      const posted = body as ServiceRecord
      const { funderRecordInfo: funder, reserveFundInfo, recordBasicInfo } = posted
      takeResult(world, order, person, posted, [7, 12, 13])
      const record = recordOf(order)
      keepActualPlace(record, funder ?? {})
      record.workOrderRecordInfo = posted.workOrderRecordInfo ?? {}
      record.recordInfo = posted.recordSubjectDetails ?? []
      record.stockFiles = posted.stockFiles ?? []
      Object.assign(record.policyInfo, {
        reserveFundInfo,
        applyFee: reserveFundInfo?.applyFee,
        scriptInfo: posted.bussinessJson?.scriptInfo,
        registerDate: recordBasicInfo?.registerDate,
      })
      filings(world).set(order.id, funder)
      if (funder) keepFilers(world, funder)
    })

    on.post('CarAgentOrder/ETCRecord', posting, ({ world, person, given, body }) => {
      const order = orderOf(world, given.workOrderId)
      const posted = body as TollTagResult
      const { actualHandleTime, installResult, vhsEquipNo } = posted
      takeResult(world, order, person, posted, [23])
      merge(recordOf(order), {
        workOrderRecordInfo: { actualHandleTime },
        policyInfo: { installResult, vhsEquipNo },
      })
      const errand = order.id.endsWith('-ETC') && world.orders.get(order.id.slice(0, -4))
      if (errand && posted.type) recordOf(errand).policyInfo.ifEtcRecord = true
    })

    on.post(
      'CarAgentOrder/ExamineChange',
      { examineType: 'number', workOrderId: 'text', resourceInfo: 'list', modifyRemark: 'text?' },
      ({ world, given }) => {
        const order = orderOf(world, given.workOrderId)
        if (order.status !== 9) throw new Refusal('工单状态已变更，请刷新后重试')
        const record = recordOf(order)
        record.resourceInfo = given.resourceInfo as ResourceItem[]
        // A submitted correction waits for a new judgement.
        const judgement = given.examineType === 3 && { receiptAuditState: null, resultAuditState: null }
        record.staffCheck = { ...record.staffCheck, ...judgement, auditEditRemark: given.modifyRemark }
      },
    )
  },
} satisfies Feature

import type { ResourceItem } from '../../../../src/api/resource'
import type { PolicyFile } from '../../../../src/api/vehicle/documents'
import { wanted } from '../../data/attachments'
import { entries } from '../../data/dictionary'
import type { Feature } from '../../feature'
import type { Given } from '../../fields'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import type { DemoOrder, World } from '../../world'
import { keepActualPlace, recordOf } from './order'

/** The files of a stage take the place of those that it had. */
function store(order: DemoOrder, stage: number, files: unknown[]) {
  const record = recordOf(order)
  record.resourceInfo = [
    ...record.resourceInfo.filter(({ sourceType }) => sourceType !== stage),
    ...(files as ResourceItem[]).map((file) => ({ ...file, workOrderId: order.id })),
  ]
}

const returning = {
  actualReturnMethod: 'number?',
  returnTime: 'text',
  actualReturnDetail: 'record',
  receiveFile: 'list',
} as const

/** Returns the documents of all these orders, or refuses the request if one of them has none to return. */
function giveBack(world: World, ids: unknown[], given: Given<typeof returning>) {
  const orders = ids.map((id) => orderOf(world, id))
  if (!orders.length) throw new Refusal('请选择工单')
  const refused = orders.find(
    (order) => ![9, 10, 11].includes(order.status) || recordOf(order).fileReceiveReturnInfo.returnState,
  )
  if (refused) throw new Refusal(`工单${recordOf(refused).orderInfo.appCode}没有待归还的资料`)
  const { actualReturnMethod, returnTime, actualReturnDetail, receiveFile } = given
  for (const order of orders) {
    Object.assign(recordOf(order).fileReceiveReturnInfo, {
      returnState: 1,
      actualReturnMethod,
      returnTime,
      actualReturnDetail,
    })
    store(order, 8, receiveFile)
  }
}

export default {
  dictionary: { ExpressCompany7101: entries('Express', ['顺丰速运', '迅达快递', '邮政特快']) },
  attachmentRules: { RTC202305057192: () => [wanted('归还凭证', '快递面单或客户签收单', 1, 5)] },

  controller(on) {
    // Only 深圳 has a policy; nobody has entered the documents of its 盐田区.
    on.post(
      'CarAgentOrder/GetPolicyFileList',
      {
        workOrderId: 'text',
        provinceCode: 'text',
        provinceName: 'text',
        cityCode: 'text',
        cityName: 'text',
        areaCode: 'text',
        areaName: 'text',
        address: 'text?',
        isOnRecord: 'flag',
      },
      ({ world, given }) => {
        const { provinceCode: proCode, provinceName: proName, cityCode, areaCode, isOnRecord } = given
        const record = recordOf(orderOf(world, given.workOrderId))
        keepActualPlace(record, { ...given, proCode, proName })
        record.policyInfo.policyIsOnRecord = isOnRecord
        if (cityCode !== '440300') return { usePolicy: 0, files: null }
        const names = [
          '机动车登记证书',
          '身份证复印件',
          '抵押合同',
          ...(isOnRecord ? [] : ['营业执照复印件']),
        ]
        const files = names.map((fileName) => ({ fileId: `PF-${fileName}`, fileName }))
        return { usePolicy: 1, files: areaCode === '440308' ? null : files }
      },
    )

    on.post(
      'CarAgentOrder/FileReceive',
      {
        type: 'number',
        workOrderId: 'text',
        receiveFile: 'list',
        isCollectedFile: 'number?',
        collectedTime: 'text?',
        missingMaterialList: 'text?',
        selectedFile: 'list',
      },
      ({ world, given }) => {
        const order = orderOf(world, given.workOrderId)
        const documents = recordOf(order).fileReceiveReturnInfo
        if (order.status !== 6 || documents.receiveState) throw new Refusal('工单状态已变更，请刷新后重试')
        const { type: isSubmit, isCollectedFile, collectedTime, missingMaterialList } = given
        const receipt = {
          isSubmit,
          receiveTime: world.now,
          isCollectedFile,
          receiveFileList: given.selectedFile as PolicyFile[],
        }
        Object.assign(documents, {
          isCollectedFile,
          collectedTime,
          missingMaterialList,
          receiveState: Number(isSubmit === 1 && isCollectedFile === 1),
          receiveLog: [...(documents.receiveLog ?? []), receipt],
        })
        store(order, 6, given.receiveFile)
      },
    )

    on.post('CarAgentOrder/FileReturn', { workOrderId: 'text', ...returning }, ({ world, given }) =>
      giveBack(world, [given.workOrderId], given),
    )
    on.post('CarAgentOrder/BatchReturn', { workOrderId: 'list', ...returning }, ({ world, given }) =>
      giveBack(world, given.workOrderId, given),
    )
  },
} satisfies Feature

import type { FirstContact } from '../../../../src/api/charging/firstContact'
import { answersTo, keepAnswers } from '../../common/dynamicForm'
import { wanted } from '../../data/attachments'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { decide, orderOf } from '../../workflow'
import { keepRecord, keptOf } from './record'

export default {
  dictionary: {
    FollowupRecords9856: [
      { code: 'Reserved', name: '已预约' },
      { code: 'PendingAppointment', name: '待预约' },
      { code: 'AbnormalConnection', name: '联系异常' },
      { code: 'AlreadyInstalled', name: '已安装' },
      { code: 'AwaitingMeter', name: '等待电力报装' },
    ],
  },
  attachmentRules: {
    // The first contact asks for this rule without an order type.
    RTC202208256448: ({ orderType }) =>
      orderType ? undefined : [wanted('沟通记录', '通话或聊天截图', 0, 3)],
  },
  controller(on) {
    on.post(
      'ChargerOrder/AddFirstContact',
      {
        workOrderId: 'text',
        workStatus: 'number',
        currentNodeCode: 'text?',
        appointInfo: 'record',
        linkMan: 'text',
        linkTel: 'text',
        cityCode: 'text',
        installAddress: 'text',
      },
      ({ world, person, body }) => {
        const { surveyMethod, appointInfo, dynamicFormData, ...workOrderInfo } =
          body as Required<FirstContact>
        const order = orderOf(world, workOrderInfo.workOrderId)
        if (order.status !== 21) throw new Refusal('工单状态已变更，请刷新后重试')
        if (!appointInfo.failCode) throw new Refusal('跟进记录不能为空')
        const kept = keptOf(order)
        keepRecord(order, {
          workOrderInfo,
          chpWorkOrderInfo: { ...kept.parts.chpWorkOrderInfo, surveyMethod },
        })
        kept.requiredTime = appointInfo.appointTime ?? kept.requiredTime
        keepAnswers(world, order.id, dynamicFormData)
        const feedback = (order.feedback ??= [])
        feedback.unshift({
          ...appointInfo,
          id: `${order.id}/${feedback.length}`,
          appointStatus: appointInfo.AppointStatus,
          createdAt: world.now,
          operatorName: person.displayName,
        })
        decide(world, order, person, ({ accepted }) => accepted, appointInfo.remark)
      },
    )

    on.get('ChargerOrder/OnSiteSituation', { workOrderId: 'text' }, ({ world, given }) => {
      const order = orderOf(world, given.workOrderId)
      const { parts, appCode, linkMan, linkTel, proName, cityName, areaName, address } = keptOf(order)
      const [pile, service] = (parts.goodsInfoModelList ?? []).map(({ goodsInfoModel }) => goodsInfoModel)
      const business = parts.workBussinessModel?.workBussinessJsonModel
      return {
        brandName: service?.brandName ?? null,
        chpBrandInfoURL: service?.extraJsonModel?.chpBrandInfoURL ?? null,
        chargerType: pile?.extraJsonModel?.chargerType ?? null,
        packageLength: service?.extraJsonModel?.packageLength ?? null,
        chpCarUserName: linkMan,
        chpCarUserTel: linkTel,
        appCode,
        chpCarVinNumber: business?.chpCarVinNumber ?? null,
        serviceAddress: [proName, cityName, areaName, address].join(''),
        isWithPile: pile?.seller === 0 ? '是' : '否',
        isSelfBuiltHouse: '否',
        protectionBox: null,
        getElectricityType: '电网报装',
        powerPointLocation: null,
        installType: business?.chpSurveyInfo?.installType ?? null,
        electricityMetersType: '单相 220V',
        firstContactRemark: order.activities.find(({ message }) => message === '首联完成')?.remark ?? null,
        surveyRemark: parts.chpWorkOrderInfo?.resultReason ?? null,
        ...answersTo(world, 'ChargerOrderForm', order.id).tb_chargersite,
      }
    })
  },
} satisfies Feature

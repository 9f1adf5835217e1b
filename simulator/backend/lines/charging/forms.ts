import type { Feature } from '../../feature'

export default {
  forms: [
    {
      formCode: 'ChargerAfterSaleOrdeForm',
      sections: [
        {
          code: 'tb_workbussinessjsoninfo',
          questions: [
            {
              code: 'BussinessJson.chpFaultType',
              label: '故障类型',
              kind: 'list',
              options: ['无法充电', '跳闸', '外观损坏'],
            },
            {
              code: 'BussinessJson.chpFaultPhenomenon',
              label: '故障现象',
              kind: 'text',
              required: true,
            },
            {
              code: 'BussinessJson.chpActualSolutionCode',
              label: '实际解决方案',
              kind: 'list',
              required: true,
              options: ['远程指导', '更换配件', '更换整桩'],
            },
            { code: 'BussinessJson.chpRemark', label: '处理说明', kind: 'lines', max: 200 },
          ],
        },
      ],
      labels: {
        CreateOrder: {
          only: ['BussinessJson.chpFaultType', 'BussinessJson.chpFaultPhenomenon', 'BussinessJson.chpRemark'],
        },
        submitResultPublicStake: { only: ['BussinessJson.chpRemark'] },
        orderDetail: { readonly: true },
      },
    },
    {
      formCode: 'ChargerOrderForm',
      sections: [
        {
          code: 'tb_chargersite',
          questions: [
            { code: 'wechatNumber', label: '车主微信号/群名', kind: 'text', max: 30 },
            { code: 'carParkin', label: '车位', kind: 'list', options: ['产权车位', '租赁车位', '公共车位'] },
            { code: 'schedule', label: '立表进度', kind: 'list', options: ['未申请', '申请中', '已立表'] },
            { code: 'powerPointLocation', label: '电源点位置', kind: 'text', max: 30 },
            { code: 'cableLength', label: '实际布线长度(m)', kind: 'number' },
          ],
        },
      ],
      labels: {
        basic: { only: ['wechatNumber'] },
        basicDetail: { only: ['wechatNumber'], readonly: true },
        firstContact: { only: ['carParkin', 'schedule'] },
        firstContactDetail: { only: ['carParkin', 'schedule'], readonly: true },
        survey: { only: ['powerPointLocation'] },
        surveyDetail: { only: ['powerPointLocation'], readonly: true },
        install: { only: ['cableLength'] },
        installDetail: { only: ['cableLength'], readonly: true },
      },
    },
  ],
  operationForms: [
    { operation: '1000_0001', orderType: '9856', formCode: 'ChargerOrderForm', labelCode: 'basic' },
    { operation: '1067_0001', formCode: 'ChargerOrderForm', labelCode: 'firstContact' },
    { operation: '1067_0003', formCode: 'ChargerOrderForm', labelCode: 'survey' },
    { operation: '1067_0004', formCode: 'ChargerOrderForm', labelCode: 'install' },
    {
      operation: '1000_0001',
      orderType: '9876',
      formCode: 'ChargerAfterSaleOrdeForm',
      labelCode: 'CreateOrder',
    },
    {
      operation: '1000_0005',
      orderType: '9876',
      formCode: 'ChargerAfterSaleOrdeForm',
      labelCode: 'submitResult',
    },
  ],
} satisfies Feature

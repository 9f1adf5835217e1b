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
        CreateOrder: { only: ['BussinessJson.chpFaultPhenomenon', 'BussinessJson.chpRemark'] },
        submitResultPublicStake: { only: ['BussinessJson.chpRemark'] },
        orderDetail: { readonly: true },
      },
    },
  ],
  operationForms: [
    {
      operation: '1000_0005',
      orderType: '9876',
      formCode: 'ChargerAfterSaleOrdeForm',
      labelCode: 'submitResult',
    },
  ],
} satisfies Feature

import type { PublishedForm } from '../../shared/publishedForm'

const site = 'ServiceSite'
const afterSale = 'tb_workbussinessjsoninfo'

export const forms: PublishedForm[] = [
  {
    formCode: 'GeneralServiceForm',
    sections: [
      {
        code: site,
        title: '现场情况',
        questions: [
          { code: 'contact', label: '现场联系人', kind: 'text', required: true, max: 20 },
          { code: 'parking', label: '停车位置', kind: 'one', required: true, options: ['地上', '地下'] },
          { code: 'floor', label: '地下几层', kind: 'number' },
          { code: 'tools', label: '需带工具', kind: 'several', options: ['梯子', '电钻', '延长线'] },
          { code: 'access', label: '进场方式', kind: 'list', options: ['自由进出', '需登记', '需业主陪同'] },
          { code: 'day', label: '方便日期', kind: 'date' },
          { code: 'note', label: '补充说明', kind: 'lines', max: 200 },
        ],
      },
    ],
    labels: { detail: { readonly: true } },
  },
  {
    formCode: 'ChargerAfterSaleOrdeForm',
    sections: [
      {
        code: afterSale,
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
]

/** The form and view that an operation uses; operations that are not listed have none. */
export const operationForms: {
  operation: string
  orderType?: string
  formCode: string
  labelCode: string
}[] = [
  {
    operation: '1000_0005',
    orderType: '9876',
    formCode: 'ChargerAfterSaleOrdeForm',
    labelCode: 'submitResult',
  },
  { operation: '1000_0002', formCode: 'GeneralServiceForm', labelCode: 'accept' },
  { operation: '1000_0009', orderType: '9301', formCode: 'GeneralServiceForm', labelCode: 'detail' },
]

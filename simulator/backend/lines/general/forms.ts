import type { Feature } from '../../feature'

export default {
  forms: [
    {
      formCode: 'GeneralServiceForm',
      sections: [
        {
          code: 'ServiceSite',
          title: '现场情况',
          questions: [
            { code: 'contact', label: '现场联系人', kind: 'text', required: true, max: 20 },
            { code: 'parking', label: '停车位置', kind: 'one', required: true, options: ['地上', '地下'] },
            { code: 'floor', label: '地下几层', kind: 'number' },
            { code: 'tools', label: '需带工具', kind: 'several', options: ['梯子', '电钻', '延长线'] },
            {
              code: 'access',
              label: '进场方式',
              kind: 'list',
              options: ['自由进出', '需登记', '需业主陪同'],
            },
            { code: 'day', label: '方便日期', kind: 'date' },
            { code: 'note', label: '补充说明', kind: 'lines', max: 200 },
          ],
        },
      ],
      labels: { detail: { readonly: true } },
    },
  ],
  operationForms: [
    { operation: '1000_0002', formCode: 'GeneralServiceForm', labelCode: 'accept' },
    { operation: '1000_0009', orderType: '9301', formCode: 'GeneralServiceForm', labelCode: 'detail' },
  ],
} satisfies Feature

import type { ResourceItem } from '@/api/resource'
import type { InfoRow } from '@/components/cards/infoRow'
import { Operation, stages, type Stage } from '../codes'
import type { OrderView } from './orderView'
import * as rows from './rows'

interface Section {
  title: string
  when?: (view: OrderView, hasForm: boolean) => unknown
  parts: (InfoRow<OrderView>[] | rows.Table | 'form')[]
}

/** A tab of an installation, or all of an after-sale order. */
export interface Card {
  /** Which published form is shown, and which view of it. Without an operation it is the after-sale form. */
  form?: { labelCode: string; operationCode?: string }
  sections: Section[]
  /** The stages whose files are shown below the sections. */
  files?: (view: OrderView) => Stage[]
}

const head: Section[] = [
  { title: '基础信息', parts: [rows.basicRows] },
  { title: '预约信息', parts: [rows.visitRows] },
]

export const tabs: Record<string, Card> = {
  基础: {
    form: { operationCode: Operation.creation, labelCode: 'basicDetail' },
    sections: [...head, { title: '其他信息', when: (_, hasForm) => hasForm, parts: ['form'] }],
    files: () => [stages.creation],
  },
  首联: {
    form: { operationCode: Operation.firstContact, labelCode: 'firstContactDetail' },
    sections: [{ title: '首联信息', parts: [rows.contactRows, 'form'] }],
  },
  勘测: {
    form: { operationCode: Operation.survey, labelCode: 'surveyDetail' },
    sections: [
      { title: '勘测信息', when: ({ order }) => order.chpWorkOrderInfo, parts: [rows.surveyRows, 'form'] },
    ],
    files: () => [stages.survey],
  },
  安装: {
    form: { operationCode: Operation.installation, labelCode: 'installDetail' },
    sections: [{ title: '安装信息', parts: [rows.installRows, rows.accessories, 'form'] }],
    files: (view) => (rows.isInstalled(view) ? [stages.installation] : []),
  },
  结算: {
    sections: [
      {
        title: '增项信息',
        when: ({ addOn, order }) => addOn || !order.workFeeItemList?.length,
        parts: [rows.feeRows],
      },
    ],
    files: () => [stages.payment, stages.addOn],
  },
}

export const afterSaleCard: Card = {
  form: { labelCode: 'orderDetail' },
  sections: [
    ...head,
    { title: '服务信息', parts: [rows.serviceRows, 'form', rows.repairRows, rows.usedMaterials] },
  ],
  files: () => [stages.creation, stages.afterSale],
}

/** The files of each stage that has some, grouped by `resourceName`. */
export const fileGroups = (wanted: Stage[], files: ResourceItem[]) =>
  wanted.flatMap(({ title, sourceType }) => {
    const own = files.filter((file) => Number(file.sourceType) === sourceType)
    const names = [...new Set(own.map(({ resourceName }) => resourceName ?? ''))]
    const groups = names.map((name) => ({
      name,
      files: own.filter((file) => (file.resourceName ?? '') === name),
    }))
    return own.length ? [{ title, groups }] : []
  })

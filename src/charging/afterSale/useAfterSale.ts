import { computed } from 'vue'
import type { ChargerOrder } from '@/api/charging/orders'
import { postAfterSale } from '@/api/charging/results'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { plainFailureToast } from '@/shell/http'
import { onPage, type Check } from '@/shell/screen/checks'
import { afterSaleFormCode, GoodsType, Operation, overhaulSubjectCode, stages } from '../codes'
import { materialCheck, rowExtras } from '../materials/materials'
import { businessFields, businessJson, pileEntry, subjectHeld, type ResultAction } from '../order'
import { useResultForm, type ResultProps } from '../result/useResultForm'
import { openWork, reasonCheck, sentFor, workChecks } from '../result/work'
import { useMaterialCustomer } from '../useMaterialCustomer'

const publicPileForm = { formCode: afterSaleFormCode, labelCode: 'submitResultPublicStake' }

type Answers =
  { tb_workbussinessjsoninfo?: { 'BussinessJson.chpActualSolutionCode'?: string | null } } | undefined

/** Adds the parts of the record that the form fills; a pile entry only for a repair with parts, which it holds. */
function openRepair(order: ChargerOrder) {
  openWork(order)
  order.workBussinessModel ??= { workBussinessJsonModel: { chpLogisticsNum: '', chpMaterialSN: '' } }
  businessFields(order)
  if (!pileEntry(order) && subjectHeld(order, overhaulSubjectCode))
    order.goodsInfoModelList = [
      ...(order.goodsInfoModelList ?? []),
      { goodsInfoModel: { goodsType: GoodsType.pile } },
    ]
  const pile = pileEntry(order)
  if (pile?.goodsInfoModel) pile.goodsInfoModel.extraJsonModel ??= { chpNewMaterialSN: '' }
  for (const row of pile?.workGoodsDetailList ?? []) Object.assign(row, rowExtras(row.materialId))
}

export function useAfterSale(props: ResultProps) {
  const result = useResultForm('afterSale', props, { loaded, checks, send })
  const { order, form } = result
  /** The solution that is chosen in the published form: it decides which photos are required. */
  let solution: string | null | undefined
  const attachments = result.useFiles(stages.afterSale, {
    parameter: () => ({ ...order, chpActualSolutionCode: solution }),
  })
  const customer = useMaterialCustomer(
    () => order.workOrderInfo?.customerId,
    plainFailureToast('获取阿波罗配置失败'),
  )
  const isOverhaul = computed(() => subjectHeld(order, overhaulSubjectCode))
  const shipsMaterials = computed(() => isOverhaul.value && customer.takesMaterials.value)

  function loaded(): void {
    order.dynamicData = businessJson(order)
    solution = order.dynamicData?.chpActualSolutionCode
    openRepair(order)
    const isPublic = order.serviceSubjectList?.some(
      ({ subjectClassId }) => subjectClassId === config.SUBJECTTYPE_GZ,
    )
    void form.load(
      {
        orderType: order.workOrderInfo?.orderType ?? undefined,
        operationCode: Operation.afterSale,
        subjectCode: isOverhaul.value ? overhaulSubjectCode : undefined,
      },
      isPublic ? publicPileForm : undefined,
    )
    void attachments.load(order.resourcesList)
    customer.load()
  }

  function followSolution(answers: unknown) {
    // A form that is still loading has no sections.
    const section = (answers as Answers)?.tb_workbussinessjsoninfo
    const chosen = section?.['BussinessJson.chpActualSolutionCode']
    if (!isOverhaul.value || !section || (chosen ?? '') === (solution ?? '')) return
    solution = chosen
    void attachments.load()
  }

  // The buttons have waited for the first answer about the rules: a later one that fails holds nothing back.
  const fileChecks = attachmentChecks(() => [attachments])

  function checks(action: ResultAction): Check[] {
    return [
      ...onPage('service', [
        ...workChecks(order, { worker: '请选择施工人员', time: '请选择施工完成时间' }),
        form.submitCheck,
        materialCheck(
          () => pileEntry(order)?.workGoodsDetailList ?? [],
          () => shipsMaterials.value,
          { full: true },
        ),
      ]),
      ...onPage('files', fileChecks),
      reasonCheck(order, action),
    ]
  }

  function send(action: ResultAction): Promise<unknown> {
    return postAfterSale({
      ...sentFor(order, action),
      resourcesList: attachments.collect().files,
      dynamicFormData: form.pack(),
    })
  }

  return { result, attachments, isOverhaul, shipsMaterials, followSolution }
}

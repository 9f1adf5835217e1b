import { until } from '@vueuse/core'
import { postInstallation } from '@/api/charging/results'
import type { AttachmentSlot } from '@/order/attachments/useAttachmentRule'
import { onPage, type Check } from '@/shell/screen/checks'
import { Operation, stages } from '../codes'
import { businessFields, type ResultAction } from '../order'
import { useResultForm, type ResultProps } from '../result/useResultForm'
import { openWork, reasonCheck } from '../result/work'
import { stageFileChecks } from '../useStageFiles'
import { accessoriesOf, installTypeOf, newAccessory, presetPost } from './accessories'
import { addOnChecks } from './addOnFee'
import { addChoices } from './catalogue'
import {
  countedStages,
  hasPlace,
  installChecks,
  installRequest,
  sentStages,
  type FileStage,
} from './submission'
import { usePayment } from './usePayment'
import { usePile } from './usePile'

export function useInstallation(props: ResultProps) {
  const result = useResultForm('installation', props, { loaded: () => void open(), checks, send })
  const { order, form } = result
  const files: Record<FileStage, AttachmentSlot> = {
    addOn: result.useFiles(stages.addOn, { hasPlace: () => hasPlace.addOn(order) }),
    installation: result.useFiles(stages.installation),
    payment: result.useFiles(stages.payment, { hasPlace: () => hasPlace.payment(order) }),
  }
  const goods = usePile(order)
  /** The price names the accessories of a new installation. */
  const lacksAccessories = () => goods.price.answer === undefined && !accessoriesOf(order).length
  const priceKnown: Check = {
    fails: () => goods.price.failed,
    text: '未获取到商品信息',
    // This field has the link that tries again.
    field: 'power',
  }
  const payment = usePayment(order, props.row.id, {
    save: () => result.post('save'),
    // The price decides which unit the owner pays.
    priceKnown: { ...priceKnown, when: () => !goods.service.extraJsonModel?.settleRoad },
  })

  async function open(): Promise<void> {
    openWork(order)
    const business = businessFields(order)
    business.chpSurveyInfo ??= {}
    payment.open()
    void form.load({
      orderType: order.workOrderInfo?.orderType ?? undefined,
      operationCode: Operation.installation,
    })

    await goods.open()
    // A price names the accessories of a new installation: the first price, or that of another power.
    void until(() => accessoriesOf(order).length || goods.price.answer?.SettleInstallInfoList?.length)
      .toBeTruthy()
      .then(prepareAccessories)
    // The attachment rules may depend on what the price has brought.
    await until(() => !lacksAccessories() || goods.price.failed).toBe(true)
    for (const slot of Object.values(files)) void slot.load(order.resourcesList)
  }

  function prepareAccessories() {
    const business = businessFields(order)
    if (!business.chpAccessories?.length)
      business.chpAccessories = goods.price.answer?.SettleInstallInfoList?.map(newAccessory)
    presetPost(accessoriesOf(order), installTypeOf(order))
    void addChoices(accessoriesOf(order), goods.service.extraJsonModel?.factoryBrand)
  }

  const [rulesKnown, enoughFiles] = stageFileChecks(() => countedStages(order).map((stage) => files[stage]))
  const shortStage = () => countedStages(order).find((stage) => files[stage].collect().wrong)

  function checks(action: ResultAction): Check[] {
    return [
      ...onPage('service', [
        { ...priceKnown, when: () => action === 'submit' && lacksAccessories() },
        ...installChecks(order, goods.pile),
        goods.payeeCheck,
        ...addOnChecks(order),
        form.submitCheck,
      ]),
      rulesKnown,
      { ...enoughFiles, page: () => (shortStage() === 'installation' ? 'files' : 'service') },
      { fails: () => action === 'fail' && !order.rejection?.length, text: '请选择安装驳回原因' },
      reasonCheck(order, action),
    ]
  }

  function send(action: ResultAction): Promise<unknown> {
    return postInstallation({
      ...installRequest(order, goods.pile, action),
      resourcesList: sentStages(order).flatMap((stage) => files[stage].collect().files),
      dynamicFormData: form.pack(),
    })
  }

  return { result, files, goods, payment }
}

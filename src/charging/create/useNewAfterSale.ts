import { computed, reactive, watch } from 'vue'
import { addAfterSale, type NewAfterSale } from '@/api/charging/creation'
import { getServiceGoods } from '@/api/charging/goods'
import type { GoodsInfo, MaterialRow } from '@/api/charging/orders'
import type { MallGoods } from '@/api/mall'
import { toast } from '@/shell/notice'
import { firstFailure } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { useAction } from '@/shell/screen/useAction'
import { afterSaleFormCode, GoodsType, overhaulSubjectCode } from '../codes'
import { materialCheck } from '../materials/materials'
import { subjectHeld } from '../order'
import { useMaterialCustomer } from '../useMaterialCustomer'
import { afterSaleChecks } from './checks'
import { useNewOrder } from './useNewOrder'

export function useNewAfterSale(orderType?: string) {
  const materials = reactive<MaterialRow[]>([])
  const service = reactive<GoodsInfo>({ goodsType: GoodsType.service })
  const order = reactive<NewAfterSale>({
    workOrderInfo: { createType: 2, sourceType: 0, orderType, addressfullName: null },
    serviceSubjectList: [],
    goodsInfoModelList: [
      { goodsInfoModel: { goodsType: GoodsType.pile, extraJsonModel: {} }, workGoodsDetailList: materials },
      { goodsInfoModel: service, workGoodsDetailList: [] },
    ],
    ResourcesList: [],
  })
  const head = order.workOrderInfo
  const isOverhaul = () => subjectHeld(order, overhaulSubjectCode)

  const creation = useNewOrder({
    order,
    orderType,
    fileOwner: '',
    save: (whole) => addAfterSale(whole, false),
  })
  const { form, attachments } = creation
  const customer = useMaterialCustomer(() => head.customerId)
  const shipsMaterials = computed(() => isOverhaul() && customer.takesMaterials.value)
  form.codes.value = { formCode: afterSaleFormCode, labelCode: 'CreateOrder' }
  void creation.open().then(customer.load)

  watch([head, () => order.serviceSubjectList], () => void attachments.load())
  watch(
    () => order.serviceSubjectList,
    () => {
      form.codes.value = null
      void creation.loadForm(isOverhaul() ? overhaulSubjectCode : undefined)
    },
  )
  // The chosen goods and their price hold only for these subjects and this settlement unit.
  watch([() => order.serviceSubjectList, () => head.custSettleId], () =>
    Object.assign(service, {
      goodsPriceId: null,
      saleName: null,
      goodsPrice: null,
      GoodsId: null,
      GoodsName: null,
    }),
  )

  async function offerGoods() {
    const codes = order.serviceSubjectList.map(({ subjectCode }) => subjectCode)
    if (!head.custSettleId || !codes.length) return []
    const found = await getServiceGoods(head.custSettleId, codes)
    if (!found.length) toast('抱歉,你查询的服务商品不存在')
    return found
  }

  const takeGoods = ({ Id, SaleName, GoodsPrice, GoodsId, GoodsName }: MallGoods) => {
    service.goodsPriceId = Id
    service.saleName = SaleName
    service.goodsPrice = GoodsPrice
    service.GoodsId = GoodsId
    service.GoodsName = GoodsName
  }

  const submit = useAction({
    checks: () =>
      firstFailure([
        ...afterSaleChecks(order),
        ...creation.enclosureChecks,
        materialCheck(
          () => materials,
          () => shipsMaterials.value,
        ),
      ]),
    send: () => addAfterSale(creation.packed(), true).then(() => (creation.created.value = true)),
    done: '创建工单成功',
    then: closePopup(true),
  })

  return { ...creation, order, service, shipsMaterials, offerGoods, takeGoods, submit }
}

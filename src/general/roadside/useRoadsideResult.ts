import { until } from '@vueuse/core'
import { computed, reactive } from 'vue'
import { recordRoadsideResult, subjectStage, type RoadsideOrder } from '@/api/general/roadside'
import type { ResourceItem } from '@/api/resource'
import type { AttachmentItem, RuleContent } from '@/api/rules'
import { agreesToLose, blockingBack, tellBusy, useBackKey } from '@/shell/back/useBackKey'
import { failureToast, isOutcomeUnknown } from '@/shell/http'
import { toast } from '@/shell/notice'
import { closePage } from '@/shell/screen/exits'
import { useScreenState } from '@/shell/screen/screenState'
import { saveWithLateFiles, stopped, useAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { useLookup } from '@/shell/screen/useLookup'
import { photoFault } from './checks'
import { isOfSubject, useRoadsideOrder } from './order'
import { findPhotoRule } from './photoRule'
import { useSignPlace } from './useSignPlace'

/** The result form of a rescue: photos and a remark. The back key saves it too. */
export function useRoadsideResult(id: string) {
  const leave = useLeave()
  const signPlace = useSignPlace()
  const form = reactive({ photos: [] as ResourceItem[], remark: null as string | null | undefined })
  const screen = useRoadsideOrder(id, start)
  const rule = useLookup(async (): Promise<RuleContent> => (await findPhotoRule(screen.data!)) ?? {})
  const items = computed(() => rule.answer?.actionLists ?? [])
  const hint = computed(() => rule.answer?.remark ?? '')

  function start(order: RoadsideOrder) {
    form.photos = (order.workResourceInfo ?? []).filter(isOfSubject)
    form.remark = order.workServiceInfo?.remark
    void rule.load()
  }

  const photoOf =
    ({ name, remark }: AttachmentItem) =>
    ({ resourceId, filename, url, fileType, fileLength }: ResourceItem): ResourceItem => ({
      workOrderId: screen.data?.workOrderInfo?.id,
      remindContent: hint.value,
      sourceType: subjectStage,
      resourceId,
      resourceName: name,
      filename,
      url,
      fileType,
      fileLength,
      remark,
    })

  const record = (type: 0 | 1) =>
    recordRoadsideResult({
      type,
      workOrderInfo: screen.data!.workOrderInfo,
      workSubjectRecordDetail: { ...screen.data!.workSubjectRecordDetail, serviceResult: 1 },
      recordResourceInfo: form.photos,
      ...signPlace,
      remark: form.remark,
    })

  const save = useAction({ send: () => record(0), done: '保存成功' })

  let handedIn = false
  const handIn = useAction({
    async checks() {
      await until(() => rule.loading).toBe(false)
      // Once the car is gone, a photo that was missing can't be taken any more.
      if (rule.failed) await rule.load()
      return photoFault(form.photos, rule.failed ? undefined : items.value)
    },
    async send() {
      await record(1)
      handedIn = true
    },
    done: '提交成功',
    then: closePage(),
  })
  const submit = { ...handIn, run: () => blockingBack(handIn.run) }

  const screenState = useScreenState()
  const saveAndClose = useAction({
    async send() {
      try {
        await saveWithLateFiles(screenState, () => record(0))
        toast('保存成功')
      } catch (failure) {
        if (failure === stopped) throw failure
        failureToast('')(failure)
        if (isOutcomeUnknown(failure) && !(await agreesToLose())) throw stopped
      }
    },
    then: closePage(),
  })

  useBackKey(async () => {
    // Nothing is saved after a submit, or before the order has loaded.
    if (!screen.data || handedIn) return leave(closePage())
    await until(save.running).toBe(false)
    if (screenState.action) return tellBusy()
    await saveAndClose.run()
  })

  return { screen, form, rule, items, hint, photoOf, save, submit }
}

import { markRaw, reactive, ref } from 'vue'
import { Stage } from '@/api/vehicle/orders'
import { postTollTagResult, type ServiceRecord } from '@/api/vehicle/result'
import { codeText } from '@/shell/display'
import type { Check } from '@/shell/screen/checks'
import { installResultVB } from '../codes'
import { ofStage } from '../order'
import { openRecord } from '../result/record'
import { useServicePerson } from '../result/servicePerson'

/** The `installResult` of a tag that was fitted. */
const fitted = 0
const leastPhotos = 4

/** The result of a toll tag while it is edited. */
export function openForm(id: string, loaded: ServiceRecord) {
  const record = reactive(openRecord(loaded))
  const { recordBasicInfo, recordServiceInfo, workOrderRecordInfo: work } = record
  record.bussinessJson ??= {}
  const tag = record.bussinessJson
  const person = useServicePerson(recordServiceInfo)
  const photos = ref(ofStage(record.recordResourceInfo, Stage.tollTag))
  const isFitted = () => tag.installResult === fitted

  const checks: Check[] = [
    person.check,
    { fails: () => !work.actualHandleTime, text: '请选择实际办理时间' },
    { fails: () => !codeText(installResultVB, tag.installResult), text: '请选择服务结果' },
    { when: isFitted, fails: () => !tag.vhsEquipNo, text: '请填写设备编码' },
    { when: isFitted, fails: () => photos.value.length < leastPhotos, text: '请至少上传4张照片' },
  ]

  function post(type: number) {
    if (!isFitted()) {
      tag.vhsEquipNo = null
      photos.value = []
    }
    return postTollTagResult({
      type,
      workOrderId: id,
      recordBasicInfo,
      recordServiceInfo,
      actualHandleTime: work.actualHandleTime,
      installResult: tag.installResult,
      vhsEquipNo: tag.vhsEquipNo,
      recordResourceInfo: photos.value,
    })
  }

  return markRaw({ record, tag, person, photos, isFitted, checks, post })
}

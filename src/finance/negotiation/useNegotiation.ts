import { getNegotiations } from '@/api/finance/detail'
import { addNegotiationRecord, getNegotiationRecord, type NegotiationRecord } from '@/api/finance/negotiation'
import { day, fromWire, toWire } from '@/shell/display'
import { closePage } from '@/shell/screen/exits'
import { useLeave } from '@/shell/screen/useLeave'
import { hasEvidence, evidenceFiles, evidenceOf } from '../evidence/files'
import { useDraftForm } from '../evidence/useDraftForm'
import { isByChat, isByPhone, isSameTalk } from './channels'

const blank: NegotiationRecord = { userTel: null, userName: null, wxCode: null, wxRemark: null, remark: '' }

export function useNegotiation(id: string) {
  const leave = useLeave()

  /** The present minute. If the case is not ours yet (`caseTime`), the page closes with a notice. */
  function defaultTime(caseTime?: string | null) {
    const now = new Date()
    if ((fromWire(caseTime) ?? now) <= now) return `${toWire(now).slice(0, 16)}:00`
    leave(closePage(), '谈判时间超出委案期！')
    return null
  }

  return useDraftForm(id, {
    async read(order) {
      const { caseTime } = order.basicModule.financeInfo
      const record = (await getNegotiationRecord(id)) || { ...blank }
      record.negotiatorTime ||= defaultTime(caseTime)
      const period = { min: fromWire(caseTime && day(caseTime)), max: new Date() }
      return { order, record, period, files: evidenceOf(record.resource) }
    },
    checks: ({ record, files }) => [
      { fails: () => !record.negotiatorTime, text: '请填写谈判时间' },
      { fails: () => typeof record.connectChannel !== 'number', text: '请选择沟通渠道' },
      { fails: () => isByPhone(record) && !record.userTel, text: '请输入手机号' },
      { fails: () => isByChat(record) && !record.wxCode, text: '请输入微信号' },
      hasEvidence(files),
    ],
    post: ({ order: { basicModule, recordModule }, record, files }, ifSubmit) =>
      addNegotiationRecord({
        ...record,
        ifSubmit,
        workOrderId: id,
        appCode: basicModule.basicInfo.appCode,
        subjectCode: recordModule.subjectCode,
        visitorCode: basicModule.basicInfo.visitorCode,
        negotiatorTime: record.negotiatorTime?.replace('T', ' '),
        resourceList: evidenceFiles(files),
      }),
    async isHandedIn({ record, files }) {
      const saved = await getNegotiationRecord(id)
      const handedIn = await getNegotiations(id)
      record.id = saved?.id
      const entered = { ...record, resource: evidenceFiles(files) }
      return handedIn?.some((talk) => talk.id !== saved?.id && isSameTalk(talk, entered))
    },
  })
}

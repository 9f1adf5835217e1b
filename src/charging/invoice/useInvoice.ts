import { until } from '@vueuse/core'
import { reactive, ref, shallowRef } from 'vue'
import {
  applyForInvoice,
  getInvoiceLog,
  getOwnerPhone,
  type InvoiceApplication,
  type InvoiceLogEntry,
} from '@/api/charging/invoices'
import type { OrderRow } from '@/api/orderRow'
import { isMobile } from '@/order/patterns'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { ignoreSecondTap } from '@/shell/router/navigation'
import { firstFailure } from '@/shell/screen/checks'
import { useAction } from '@/shell/screen/useAction'
import { latest } from '@/shell/util/latest'

const succeeded = 1

export function useInvoice({ id, appCode }: OrderRow) {
  const application = reactive<InvoiceApplication>({
    carUserTel: null,
    ...(id && { workOrderId: id, appCode }),
  })
  const log = shallowRef<InvoiceLogEntry[]>()
  /** An application has succeeded. An order gets only one invoice, so there can't be another. */
  const invoiced = ref(false)
  const loading = ref(false)
  const askLog = latest(getInvoiceLog)
  const askPhone = latest(getOwnerPhone)

  /** Tells whether there are entries. */
  async function loadLog() {
    loading.value = true
    const entries = await askLog(id).catch(failureToast('获取工单申请开票日志失败,'))
    loading.value = false
    if (entries !== undefined) log.value ??= []
    if (!entries?.length) return false
    log.value = entries
    const success = entries.find(({ result }) => result === succeeded)
    if (success) {
      invoiced.value = true
      application.carUserTel = success.applyPhone ?? null
    }
    return true
  }
  if (id) void loadLog()

  /** A number that is typed meanwhile stays. */
  async function fetchPhone() {
    const before = application.carUserTel
    const reply = await askPhone(id).catch(failureToast('获取车主电话失败,'))
    if (!reply || invoiced.value) return
    if (!application.carUserTel || application.carUserTel === before)
      application.carUserTel = reply.carUserTel ?? null
  }

  const apply = useAction({
    checks: () =>
      firstFailure([
        { fails: () => !application.carUserTel, text: '车主电话不能为空' },
        { fails: () => !isMobile(application.carUserTel!), text: '请输入含11位数手机号' },
        // Only the log tells of an earlier application, and it may still be on its way.
        {
          async fails() {
            // A number that comes late must not stand there as the one that was sent.
            askPhone.forget()
            await until(loading).toBe(false)
            return invoiced.value
          },
          text: '申请成功后无法再次申请',
        },
      ]),
    send: () => applyForInvoice(application),
    done(reply) {
      // The button stays on the screen, and a second tap would send a second application.
      ignoreSecondTap()
      if (reply?.data) toast(reply.data)
      void loadLog()
    },
  })

  const refresh = async () => (await loadLog()) && toast('刷新成功')

  return { application, log, invoiced, fetchPhone, apply, refresh }
}

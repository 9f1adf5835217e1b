import { $api } from '@/shell/http'
import type { Fields, FinanceResource } from './orders'

type StoredAppointment = Fields<{ appointTime: string; resourceList: FinanceResource[] }>

type Appointment = StoredAppointment &
  Fields<{ ifSubmit: boolean; workOrderId: string; appCode: string; subjectCode: string }>

export const getAppointmentInfo = (workOrderId: string) =>
  $api.get<StoredAppointment | null>('BeforeLoan/GetAppointmentInfo', { workOrderId })

export const postAppointment = (appointment: Appointment) => $api.post('BeforeLoan/Appointment', appointment)

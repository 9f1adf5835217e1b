import { $api } from '@/shell/http'
import { clientWants } from '../configuration'
import type { WorkOrderInfo } from './orderRecord'

/** How far a device is in the test that cuts the car's fuel and ignition and restores them. */
export const OilElectricStatus = {
  Default: 0,
  CutSuccess: 1,
  CutFail: 2,
  RecoverySuccess: 3,
  RecoveryFail: 4,
  OilELoading: 5,
  RecoveryLoading: 6,
} as const
export type OilElectricStatus = (typeof OilElectricStatus)[keyof typeof OilElectricStatus]

/** The test as it stands on a device's row. */
export interface CutTestState {
  /** The test is offered for this device, and required. */
  cutOilE?: boolean
  oilElectricStatus?: OilElectricStatus
  /** "/", "loading" or the servers' remark: decides which hint is shown under the test. */
  oilElectricTips?: string | null
  /** The servers have excused the device from the test. */
  skipTest?: boolean
  /** The seconds that are left to wait for the device's answer. */
  second?: number
}

export const cutTestFields: (keyof CutTestState)[] = [
  'cutOilE',
  'oilElectricStatus',
  'oilElectricTips',
  'skipTest',
  'second',
]

export interface TestedDevice {
  workOrderId: string
  deviceNumber: string
  simNumber: string
}

interface CutTestAnswer {
  status?: OilElectricStatus | null
  remark?: string | null
  skipTest?: boolean | null
}

export const getCustConfig = (order: WorkOrderInfo) => clientWants(order, 'cutTest')

export const sendCutCommand = (command: 'cut' | 'restore', device: TestedDevice) =>
  $api.post<unknown>('Order/OilCutTest', { type: command === 'cut' ? 0 : 1, ...device })

export const getOilCutTestStatus = (device: TestedDevice) =>
  $api.post<CutTestAnswer | null>('Order/GetOilCutTestStatus', device)

export const resetCutTest = (device: TestedDevice) =>
  $api.post<unknown>('Order/ResetOilCutTestStatus', device)

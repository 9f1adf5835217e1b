import { OilElectricStatus, type CutTestState } from '@/api/install/devicesCutTest'

const { Default, CutSuccess, CutFail, RecoverySuccess, OilELoading, RecoveryLoading } = OilElectricStatus

/** The fields that a cut test may lock, with their names in notices. */
export const EditField = {
  Device: '设备号/卡号',
  Warehouse: '出库一级仓',
  Source: '设备来源',
  Brand: '品牌',
  UserInfo: '处理人信息',
  Plan: '处理方案',
  Goods: '付费补装商品',
  Change: '是否更换设备',
} as const
export type EditField = (typeof EditField)[keyof typeof EditField]

export const statusOf = (device: CutTestState): OilElectricStatus => device.oilElectricStatus ?? Default

/** Fuel and ignition have not been cut, so that whatever the test depends on may still change. */
export const isUntested = (device: CutTestState) =>
  statusOf(device) === Default || statusOf(device) === CutFail

export const hasPassed = (device: CutTestState) => statusOf(device) === RecoverySuccess

export const isWaiting = (device: CutTestState) =>
  statusOf(device) === OilELoading || statusOf(device) === RecoveryLoading

/** The device must still pass the test before the result can be handed in. */
export const owesCutTest = (device: CutTestState) =>
  !!device.cutOilE && !device.skipTest && !hasPassed(device)

export const cutTestOwed = '断油电未测试完成，无法提交工单'

/** Sums up several devices: `CutSuccess` while any test is under way, else `RecoverySuccess` if one has passed. */
export function overallStatus(devices: CutTestState[]): OilElectricStatus {
  if (devices.every(isUntested)) return Default
  return devices.every((device) => isUntested(device) || hasPassed(device)) ? RecoverySuccess : CutSuccess
}

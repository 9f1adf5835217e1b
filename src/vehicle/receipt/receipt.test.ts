import { expect, it } from 'vitest'
import type { ReceiptEntries } from '@/api/vehicle/documents'
import { firstFailure } from '@/shell/screen/checks'
import { dropList, placeChecks, receiptForm, submitChecks, takeList, tick, type ReceiptForm } from './receipt'

const files = (names: string) => [...names].map((fileName) => ({ fileName }))
const photos = (length: number) => Array.from({ length }, () => ({ url: 'a.jpg' }))

it('ticks what the latest receipt had, and keeps what the user has made of it', () => {
  const receiveLog = [
    { receiveTime: '2026-12-25T09:00:00', receiveFileList: files('ABD') },
    { receiveTime: '2026-12-24T09:00:00', receiveFileList: files('C') },
  ]
  const order = { fileReceiveReturnInfo: { receiveLog, isCollectedFile: 1 } }
  const form = receiptForm(order)
  takeList(form, files('ABC'), order)
  expect(form.entries).toMatchObject({ selectedFile: files('AB'), isCollectedFile: 0 })
  tick(form, files('BC'))
  takeList(form, files('ABCDE'), order)
  expect(form.entries.selectedFile).toEqual(files('BCD'))
  dropList(form, order)
  expect(form).toMatchObject({ fileList: [], entries: { selectedFile: [], isCollectedFile: 1 } })
  form.entries.isCollectedFile = 0
  dropList(form, order)
  expect(form.entries.isCollectedFile).toBe(0)
})

it('begins at the actual place, and wants all of it', async () => {
  const orderInfo = {
    proCode: '1',
    proName: '甲',
    cityCode: '2',
    cityName: '乙',
    areaCode: '3',
    areaName: '丙',
    address: '1号',
  }
  const form = receiptForm({ orderInfo })
  expect(form.place).toEqual({ ...orderInfo, address: null })
  expect(await firstFailure(placeChecks(form))).toBe('请选择是否备案')
  const addressInfo = [{ addressTypeCode: '301', proCode: '9', address: '2号' }]
  const moved = receiptForm({ orderInfo, addressInfo, policyInfo: { policyIsOnRecord: false } })
  expect(moved.place).toEqual({ proCode: '9', address: '2号' })
  expect(await firstFailure(placeChecks(moved))).toBe('省市区未选择全')
})

it.each<[ReceiptForm['kind'], Partial<ReceiptEntries>, string | undefined]>([
  ['free', {}, '请选择资料是否集齐'],
  ['listed', { isCollectedFile: 1 }, '请至少选择一份文件'],
  ['free', { isCollectedFile: 1, collectedTime: null }, '请选择资料集齐时间'],
  ['free', { isCollectedFile: 0 }, '请填写缺少材料清单'],
  ['free', { isCollectedFile: 1, receiveFile: photos(21) }, '收件凭证最多上传20张'],
  ['listed', { isCollectedFile: 0, selectedFile: files('A'), receiveFile: photos(20) }, undefined],
])('checks a %s receipt, case %#', async (kind, entries, wrong) => {
  const form = { ...receiptForm({}), kind }
  Object.assign(form.entries, entries)
  expect(await firstFailure(submitChecks(form))).toBe(wrong)
})

import { expect, it } from 'vitest'
import type { AddOrderInfo, Subject } from '@/api/install/creation'
import { findFault, insuranceOf, insure, removeSubject, takeGoods } from './subjects'

const row = (goodsId: string, isInsurance: number) => ({
  id: 'P',
  goodsId,
  goodsName: goodsId,
  saleName: goodsId,
  goodsType: 0,
  isInsurance,
})

function insured() {
  const subject: Subject = { workGoodsInfo: {}, groupCode: 1 }
  const form = { goodsSource: 0, workGoodsInfo: [subject] } as AddOrderInfo
  takeGoods(form, subject, row('G1', 1))
  insure(form, subject, { goodsId: 'I1', saleName: '盗抢险', goodsType: 1 })
  return { form, subject }
}

it.each([
  ['the same goods keeps its insurance', row('G1', 1), '盗抢险', undefined],
  ['another that must be insured wants a new one', row('G2', 1), null, '请选择保险'],
  ['another that may be insured passes without', row('G2', 2), null, undefined],
])('%s', (_, picked, name, fault) => {
  const { form, subject } = insured()
  takeGoods(form, subject, picked)
  expect([form.insuranceName, !!insuranceOf(form), findFault(form, true)]).toEqual([name, !!name, fault])
})

it('has one insurance at most, which goes with its goods', () => {
  const { form, subject } = insured()
  Object.assign(insuranceOf(form)!.workInsurInfo, { insurancePeriod: 3, pilferPrice: '200000' })
  insure(form, subject, { goodsId: 'I2', saleName: '责信险', goodsType: 2 })
  const workInsurInfo = { insuranceType: 2, insurancePeriod: null, pilferPrice: null }
  expect(form.workGoodsInfo).toMatchObject([{}, { groupCode: 1, workInsurInfo }])
  removeSubject(form, subject)
  expect(form).toMatchObject({ workGoodsInfo: [], insuranceType: null })
})

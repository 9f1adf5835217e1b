import { expect, it } from 'vitest'
import type { FeeInfo } from '@/api/install/orderRecord'
import { feeView, type FeeView } from './feeView'
import { feePolicy as general } from '../general/rules'
import { feePolicy as install } from '../installation/rules'
import { feePolicy as overhaul } from '../overhaul/rules'
import { feePolicy as removal } from '../removal/rules'
import { feePolicy as replacement } from '../replacement/rules'

const feePolicies = { general, install, overhaul, removal, replacement }

const prices = { price: 80, payAblePrice: 60 }

it.each<[keyof typeof feePolicies, number, FeeInfo, Partial<FeeView> | undefined]>([
  ['general', 1, { payType: 1, payStatus: 5, ...prices }, { amount: 60, payable: true, stamp: undefined }],
  ['general', 0, { payType: 3, payStatus: 0 }, undefined],
  ['install', 0, { payType: 1, payStatus: 1, ...prices }, { amount: 80, payable: false, stamp: '已付款' }],
  ['overhaul', 1, { payType: 3, payStatus: 0, price: 80, payAblePrice: 0 }, { amount: 80, payable: true }],
  ['removal', 0, { payType: 1, payStatus: 0 }, undefined],
  ['removal', 0, { payType: 3, payStatus: 0, payAblePrice: 60 }, { amount: undefined, payable: true }],
  ['removal', 0, { payType: 3, payStatus: 2 }, { payable: false, stamp: '退款中' }],
  ['removal', 1, { payType: 3, payStatus: 0 }, { collects: false, payable: false }],
  ['replacement', 0, { payType: 3, payStatus: 5 }, { payable: true, stamp: undefined }],
])('the fee card of %s for team %i: %j', (form, privoder, workFeeInfo, shown) => {
  const order = { workOrderInfo: { id: '1', orderType: '' }, workServiceInfo: { privoder }, workFeeInfo }
  expect(feeView(order, feePolicies[form])).toEqual(shown && expect.objectContaining(shown))
})

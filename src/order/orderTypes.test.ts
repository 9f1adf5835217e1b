import { expect, it } from 'vitest'
import { addOrderTypeList, getBusinessModel, getWorkFlowCode, orderTypeNameFilter } from './orderTypes'

it.each([
  ['0101', 'Install001', 1, '自营安装'],
  ['0102', 'Overhaul001', 3, '自营检修'],
  ['0103', 'Dismantle001', 2, '自营拆除'],
  ['0104', 'Switch001', 4, '自营移机'],
  ['0301', 'Common001', 5, ''],
  ['1404', 'CheckCar001', 5, ''],
  ['6102', 'Install-NonSelf', 5, '安装'],
  ['9201', undefined, 5, '道路救援'],
  ['', undefined, 5, ''],
])('knows order type %s', (type, workflow, model, name) => {
  expect([getWorkFlowCode(type), getBusinessModel(type), orderTypeNameFilter(type)]).toEqual([
    workflow,
    model,
    name,
  ])
})

it('offers the types of new orders with the own ones first', () => {
  expect(addOrderTypeList.map(({ value }) => value).join()).toBe(
    '0101,0103,0102,0104,6101,6102,6103,6104,6105',
  )
})

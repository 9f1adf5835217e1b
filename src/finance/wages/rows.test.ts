import { expect, test } from 'vitest'
import { infoLines } from '@/components/cards/infoRow'
import { feeRows } from './rows'

const ofReturn = '基础费用:报告质量:回款绩效:费用差额:'

test.each([
  ['本月完成非本月退案', 0, '油费:油补:路桥费:住宿费:'],
  ['本月完成非本月退案', 1, '打车费:公共交通费:住宿费:'],
  ['上月退案非上月完成', 0, ofReturn],
  ['本月完成本月退案', 1, `${ofReturn}打车费:公共交通费:住宿费:`],
  [null, null, `${ofReturn}住宿费:`],
])('the fees of a line tagged %s with trip mode %s', (typeTag, tripMode, labels) => {
  const lines = infoLines(feeRows, { typeTag, tripMode })
  expect(lines.map(({ label }) => label).join('')).toBe(labels)
})

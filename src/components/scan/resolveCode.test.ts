import { beforeEach, describe, expect, it, vi } from 'vitest'
import { findCodes } from '@/api/codes'
import { toast } from '@/shell/notice'
import { lacksWarehouse, resolveCode, type ScanRules } from './resolveCode'

vi.mock('@/shell/notice', () => ({ toast: vi.fn() }))
vi.mock('@/api/codes')
beforeEach(() => void vi.clearAllMocks())

const own = 'PP001001'

it.each<[string, ScanRules, boolean]>([
  ['a foreign brand', { brandCode: 'X', warehouseIds: [] }, false],
  ['own, install, shipped from a warehouse', { brandCode: own, orderType: '0101', goodsSource: 0 }, true],
  ['own, install, other goods', { brandCode: own, orderType: '0101', goodsSource: 1 }, false],
  ['own, overhaul', { brandCode: own, orderType: '0102', goodsSource: 1, warehouseIds: [] }, true],
  ['own, warehouse chosen', { brandCode: own, orderType: '0102', warehouseIds: ['W1'] }, false],
])('asks for a warehouse: %s', (_, rules, refused) => expect(lacksWarehouse(rules)).toBe(refused))

describe('resolveCode', () => {
  const link = 'https://x.cn/?a=1&qrcode=86001'

  it.each<[string, string, ScanRules, string | undefined]>([
    ['hands on what no query is given for', link, {}, link],
    ['cuts a link to its code', link, { link: true }, '86001'],
    ['drops a scan while no warehouse is chosen', '86001', { query: {}, warehouseIds: [] }, undefined],
    ['hands on when no warehouse applies', '86001', { query: {} }, '86001'],
  ])('%s', async (_, scanned, rules, code) => {
    expect(await resolveCode(scanned, rules)).toEqual(code && { MaterialNO: code })
    expect(findCodes).not.toHaveBeenCalled()
    expect(toast).not.toHaveBeenCalled()
  })

  const row = { MaterialNO: '86001', MaterialID: 'M1' }
  it.each<[string, () => Promise<(typeof row)[]>, boolean]>([
    ['takes the one code that matches', async () => [row], true],
    ['refuses an unknown code', async () => [], false],
    ['refuses a code that is not clear', async () => [row, row], false],
    ['refuses when the warehouse does not answer', () => Promise.reject(new Error()), false],
  ])('%s', async (_, answer, taken) => {
    vi.mocked(findCodes).mockImplementation(answer)
    const query = { materialIds: [] }
    expect(await resolveCode('86001', { query, warehouseIds: ['W1'] })).toBe(taken ? row : undefined)
    expect(findCodes).toHaveBeenCalledWith(query, '86001', ['W1'])
    expect(toast).toHaveBeenCalledTimes(taken ? 0 : 1)
  })
})

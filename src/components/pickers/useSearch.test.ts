import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { toast } from '@/shell/notice'
import { useSearch } from './useSearch'

vi.mock('@/shell/notice', () => ({ toast: vi.fn() }))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.mocked(toast).mockClear()
})

const answered = (ms: number, rows: string[]) =>
  new Promise<string[]>((resolve) => setTimeout(() => resolve(rows), ms))

describe('useSearch', () => {
  it('searches once for a pause in typing, and shows only the answer to the newest text', async () => {
    const find = vi.fn((text: string) => answered(text === '华' ? 2000 : 100, [`${text}店`]))
    const search = useSearch({ delay: 300, find })
    search.open()
    search.type('h')
    await vi.advanceTimersByTimeAsync(299)
    search.type('华')
    await vi.advanceTimersByTimeAsync(300)
    search.type('华东')
    await vi.advanceTimersByTimeAsync(400)
    expect(search.rows.value).toEqual(['华东店'])
    await vi.advanceTimersByTimeAsync(5000)
    expect(search.rows.value).toEqual(['华东店'])
    expect(find.mock.calls).toEqual([['华'], ['华东']])
    expect(search.busy.value).toBe(false)
  })

  it.each([
    ['张三 ', '张三'],
    ['\u202d张三\u202c\u200b', '张三'],
    [' 南京  一店 ', '南京  一店'],
    [' 南京\u200b ', ' 南京 ', true],
    [' ', ' ', true],
  ])('looks for the typed %j as %j', (typed, sought, asTyped = false) => {
    const find = vi.fn(() => [])
    useSearch({ find, asTyped }).type(typed)
    expect(find).toHaveBeenCalledExactlyOnceWith(sought)
  })

  it('lets no late answer fill a list whose text was cleared, or say anything about a closed one', async () => {
    const search = useSearch({ find: () => answered(100, []), whenEmpty: () => ['常用'], nothing: '没有' })
    search.open()
    search.type('王')
    search.type('')
    await vi.advanceTimersByTimeAsync(200)
    expect(search.rows.value).toEqual(['常用'])
    search.type('王')
    search.close()
    await vi.advanceTimersByTimeAsync(200)
    expect(toast).not.toHaveBeenCalled()
    expect(search.busy.value).toBe(false)
  })

  it('keeps the rows after a failure, and clears them for a text that is too short', async () => {
    let fails = false
    const find = vi.fn(async (text: string) => (fails ? Promise.reject(new Error()) : [text]))
    const search = useSearch({ find, atLeast: 5 })
    search.type('86000')
    await vi.advanceTimersByTimeAsync(0)
    fails = true
    search.type('860001')
    await vi.advanceTimersByTimeAsync(0)
    expect(search.rows.value).toEqual(['86000'])
    search.type('8600 ')
    await vi.advanceTimersByTimeAsync(0)
    expect(search.rows.value).toEqual([])
    expect(find).toHaveBeenCalledTimes(2)
  })

  it('asks again for what a list opens with, when that has failed', async () => {
    const offer = vi
      .fn(async (opening: boolean) => (opening ? ['全部'] : []))
      .mockRejectedValueOnce(new Error())
    const search = useSearch({ delay: 500, find: async () => [], whenEmpty: offer })
    search.open()
    await vi.advanceTimersByTimeAsync(0)
    expect(search.broken.value).toBe(true)
    search.type('')
    await vi.advanceTimersByTimeAsync(0)
    expect(search.rows.value).toEqual(['全部'])
    search.type('')
    await vi.advanceTimersByTimeAsync(0)
    expect(search.rows.value).toEqual([])
  })
})

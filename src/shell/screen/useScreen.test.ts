import { expect, it, vi } from 'vitest'
import { keptScreensPage } from '../../../build/testPage'
import { useScreen, type Screen } from './useScreen'
import { ApiFailure } from '../http/failure'
import { toast } from '../notice'

vi.mock('../notice', () => ({ toast: vi.fn() }))

it('keeps its record when a reload fails, finds nothing or is overtaken', async () => {
  const load = vi.fn<() => Promise<string | null>>().mockResolvedValue('first')
  const loaded = vi.fn()
  let screen!: Screen<string>
  const { show } = keptScreensPage({
    order: () => (screen = useScreen({ load, loaded, failed: '获取失败,', shownAgain: true, offline: true })),
    other() {},
  })
  await show('order')
  await vi.waitFor(() => expect(screen).toMatchObject({ data: 'first', loading: false }))
  expect(load).toHaveBeenCalledOnce()

  load.mockRejectedValueOnce(new ApiFailure('', { status: 400, headers: new Headers(), data: ['繁忙'] }))
  await show('other')
  await show('order')
  await vi.waitFor(() => expect(screen).toMatchObject({ data: 'first', failed: true, reason: '繁忙' }))
  expect(toast).toHaveBeenCalledExactlyOnceWith('获取失败,繁忙')

  load.mockResolvedValueOnce(null)
  await screen.reload()
  expect(screen).toMatchObject({ data: 'first', failed: false })

  load
    .mockReturnValueOnce(new Promise((resolve) => setTimeout(resolve, 0, 'old')))
    .mockResolvedValueOnce('new')
  await Promise.all([screen.reload(), screen.reload()])
  expect(screen.data).toBe('new')
  expect(loaded.mock.calls).toEqual([['first'], ['new']])
})

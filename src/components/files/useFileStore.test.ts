import { beforeEach, expect, it, vi } from 'vitest'
import type { NewFile } from '@/api/resource'
import { $api, ApiFailure } from '@/shell/http'
import { toast } from '@/shell/notice'
import { useAction } from '@/shell/screen/useAction'
import { useFileStore } from './useFileStore'

vi.mock('@/shell/notice', () => ({ toast: vi.fn(), busyNotice: vi.fn(() => vi.fn()) }))
vi.mock('@/shell/screen/screenState', async (load) => {
  const shell = await load<typeof import('@/shell/screen/screenState')>()
  const screenState = shell.useScreenState()
  return { ...shell, useScreenState: () => screenState }
})

const reply = (status: number, data: unknown) => new ApiFailure('', { status, headers: new Headers(), data })
const files = (count: number): NewFile[] =>
  Array.from({ length: count }, (_, place) => ({
    FileName: `${place}`,
    FileType: 'jpg',
    Url: `${place}.jpg`,
  }))

/** Each file is answered when the test says so. */
const answers = new Map<string, { arrive(): void; fail(failure: unknown): void }>()
vi.spyOn($api, 'post').mockImplementation((_, file) => {
  const { FileName } = file as NewFile
  return new Promise((resolve, reject) =>
    answers.set(FileName, { arrive: () => resolve({ id: FileName } as never), fail: reject }),
  )
})

beforeEach(() => void vi.mocked(toast).mockClear())

it('keeps the others when one of many fails, and sends nothing without it unnoticed', async () => {
  const { storeAll, underway } = useFileStore()
  const [kept, send] = [vi.fn(), vi.fn()]
  const { run, busy } = useAction({ send })

  storeAll(files(9), ({ id }) => kept(id))
  const submitted = run()
  answers.get('4')!.fail(reply(400, ['存储失败']))
  for (const [name, { arrive }] of answers) if (name !== '0') arrive()
  await vi.waitFor(() => expect(kept).toHaveBeenCalledTimes(7))
  expect(underway.value).toBe(1)
  expect(busy.value).toBe(true)
  expect(toast).not.toHaveBeenCalled()

  answers.get('0')!.arrive()
  await submitted
  expect(kept).toHaveBeenCalledTimes(8)
  expect(vi.mocked(toast).mock.calls).toEqual([['存储失败']])
  expect(send).not.toHaveBeenCalled()
  expect(busy.value).toBe(false)

  await run()
  expect(send).toHaveBeenCalledTimes(1)
})

it('lets an action go once the photos have arrived', async () => {
  const { storeAll } = useFileStore()
  const kept: unknown[] = []
  storeAll(files(1), (record) => kept.push(record))
  const { run } = useAction({ send: () => void expect(kept).toHaveLength(1) })
  const submitted = run()
  answers.get('0')!.arrive()
  await submitted
  expect(toast).not.toHaveBeenCalled()
})

it.each([
  ['a silent server, of which the client has told', new ApiFailure('time-out'), []],
  ['a broken server, of which the client has told', reply(500, ''), []],
  ['a refusal without words', reply(404, '<html>'), [['附件上传失败，请重新上传']]],
])('after %s', async (_, failure, toasts) => {
  const { storeAll, underway } = useFileStore()
  storeAll(files(1), vi.fn())
  answers.get('0')!.fail(failure)
  await useAction({ send: vi.fn() }).run()
  expect(underway.value).toBe(0)
  expect(vi.mocked(toast).mock.calls).toEqual(toasts)
})

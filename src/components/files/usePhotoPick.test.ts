import { expect, it, vi } from 'vitest'
import { simplePhotos } from './photoProfiles'
import { usePhotoPick } from './usePhotoPick'

const storeAll = vi.fn()
vi.mock('./useFileStore', () => ({ useFileStore: () => ({ storeAll }) }))
const page = window as unknown as Record<string, ((url: string) => void) | undefined>

it.each([
  ['getUploadVideoUrl', 'getUploadImgUrl'],
  ['getUploadImgUrl', 'getUploadVideoUrl'],
])('takes a video through %s, and not again through %s', (first, second) => {
  storeAll.mockClear()
  const { pick } = usePhotoPick({ ...simplePhotos, pick: vi.fn() })
  pick({ wish: { video: true }, count: 1, stored: vi.fn() })
  page[first]!('http://p/a.mp4')
  page[second]?.('http://p/a.mp4')
  expect(storeAll).toHaveBeenCalledOnce()
  expect(storeAll.mock.lastCall![0]).toMatchObject([{ Url: 'http://p/a.mp4' }])
})

it('opens one camera for a double tap, and the next as soon as the phone has answered', () => {
  const open = vi.fn()
  const { pick } = usePhotoPick({ ...simplePhotos, pick: open })
  const tap = () => pick({ wish: {}, count: 9, stored: vi.fn() })
  tap()
  tap()
  expect(open).toHaveBeenCalledOnce()
  page.getUploadImgUrl!('http://p/a.png')
  tap()
  expect(open).toHaveBeenCalledTimes(2)
})

import { afterEach, describe, expect, it, vi } from 'vitest'
import { callAndWait, bridge, getPlatformInfo, pageFunction, type FileRequest } from '.'

const phone = window as unknown as Record<string, (...args: unknown[]) => unknown>
const iPhone = 'Mozilla/5.0 (iPhone; CPU iPhone OS 14_0 like Mac OS X) AppleWebKit/605.1.15'
const request: FileRequest = { uploadType: 9, maxSelect: 3, formatRule: null, remarkInfo: null }

afterEach(() => vi.unstubAllGlobals())

it.each([
  ['Mozilla/5.0 (Linux; Android 10) Chrome/80', true],
  ['Mozilla/5.0 (X11; Linux x86_64) Chrome/120', true],
  [iPhone, false],
  ['Mozilla/5.0 (Windows NT 10.0)', undefined],
])('takes %s for Android: %s', (agent, platform) => expect(getPlatformInfo(agent)).toBe(platform))

describe('a call', () => {
  it('reaches an Android object with as many arguments as were given', () => {
    const open = { uploadImg: vi.fn(), uploadFile: vi.fn() }
    vi.stubGlobal('NativeInterfaceOpen', open)
    bridge.uploadImg(2, 9, false, undefined)
    bridge.uploadFile(request)
    expect(open.uploadImg.mock.calls).toEqual([[2, 9, false]])
    expect(open.uploadFile.mock.calls).toEqual([[JSON.stringify(request)]])
  })

  it('is posted to an iOS handler as null, a value, a list or a record', () => {
    vi.stubGlobal('navigator', { userAgent: iPhone })
    const posted: unknown[] = []
    const handler = { postMessage: (message: unknown) => posted.push(message) }
    vi.stubGlobal('webkit', { messageHandlers: new Proxy({}, { get: () => handler }) })
    bridge.close()
    bridge.closePop(false)
    bridge.getVirtualNumber('WO-1', 'C1')
    bridge.uploadFile(request)
    bridge.showRefresh(2)
    expect(posted).toEqual([null, false, ['WO-1', 'C1'], request, { type: 2 }])
  })

  it('does nothing where the phone lacks the service or fails', () => {
    vi.spyOn(console, 'warn').mockImplementation(() => {})
    expect(bridge.confirmUpdateSucceed()).toBeUndefined()
    vi.stubGlobal('NativeLocal', {
      saveFinOrderInfo: () => {
        throw new Error('Disk full')
      },
    })
    expect(bridge.saveFinOrderInfo('WO-1', {})).toBeUndefined()
  })
})

describe('an answer', () => {
  it.each([
    ['getUploadImgUrl', 'https://a/1.jpg,https://a/2.jpg', 'https://a/1.jpg,https://a/2.jpg'],
    ['getUploadImgUrl', '[{"fileUrl":"https://a/1.jpg"}]', [{ fileUrl: 'https://a/1.jpg' }]],
    ['getUploadImgUrl', '[]', []],
    ['getFileUploadUrl', [{ fileUrl: 'https://a/1.pdf' }], [{ fileUrl: 'https://a/1.pdf' }]],
    ['getNativeDeliveryData', '{"id":"WO-1"}', { id: 'WO-1' }],
    ['getClipBoardContent', '[1] 杭州市', '[1] 杭州市'],
  ] as const)('through %s arrives once, as what it means: %j', (name, sent, received) => {
    const handler = vi.fn()
    pageFunction(name, handler, 'once')
    phone[name]!(sent)
    expect(handler).toHaveBeenCalledExactlyOnceWith(received)
    expect(phone[name]).toBeUndefined()
  })

  it('is the same promise whether the phone answers at once or later', async () => {
    vi.stubGlobal('NativeInterface', { getLocation: () => '{"lat":30.2,"lng":120.1}' })
    expect(await callAndWait(bridge.getLocation, 'getLocation')).toEqual({ lat: 30.2, lng: 120.1 })
    expect(phone.getLocation).toBeUndefined()

    vi.stubGlobal('NativeInterfaceOpen', {
      openScan: () => void setTimeout(() => phone.getScanResult!('8600')),
    })
    expect(await callAndWait(bridge.openScan, 'getScanResult')).toBe('8600')
  })

  it('goes to whoever asked last, and nobody takes back what is not his', () => {
    const first = vi.fn()
    const second = vi.fn()
    const release = pageFunction('passTel', first, 'stay')
    pageFunction('passTel', second, 'stay')
    release()
    phone.passTel!()
    expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1])
  })
})

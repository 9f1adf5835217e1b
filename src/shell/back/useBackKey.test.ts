import { ref } from 'vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import { backKeyNames, type BackKeyName } from './names'
import { blockingBack, useBackKey, useSheetBack } from './useBackKey'
import { toast } from '../notice'
import { wentBack } from '../router/navigation'
import { keptScreensPage } from '../../../build/testPage'

vi.mock('../notice', () => ({ toast: vi.fn() }))
vi.mock('../router/navigation', () => ({ wentBack: vi.fn(() => false) }))
vi.stubGlobal('document', {})

const offered = () => backKeyNames.filter((name) => name in window)
const press = () => (Reflect.get(window, offered()[0]!) as () => void)()

/** A form with a back function and a sheet, and a screen that has only a sheet. */
function open(name: BackKeyName) {
  const save = vi.fn()
  const sheets = { form: ref(false), plain: ref(false) }
  const { show, close } = keptScreensPage({
    form: () => [useBackKey(save, name), useSheetBack(sheets.form)],
    plain: () => useSheetBack(sheets.plain),
  })
  onTestFinished(close)
  return { save, sheets, show }
}

it.each(backKeyNames)('%s is set alone, and serves sheets and running requests first', async (name) => {
  const { save, sheets, show } = open(name)
  sheets.plain.value = true
  await show('plain')
  expect(offered()).toEqual([])

  sheets.form.value = true
  await show('form')
  expect(offered()).toEqual([name])
  await blockingBack(async () => press())
  expect(toast).toHaveBeenLastCalledWith('正在处理，请稍候')
  press()
  expect([sheets.form.value, sheets.plain.value]).toEqual([false, true])
  expect(save).not.toHaveBeenCalled()
  await show('form')
  press()
  expect(save).toHaveBeenCalledOnce()
})

it.each(backKeyNames)(
  '%s outlasts its showing only if it is getBackAction, and never backwards',
  async (name) => {
    const { show } = open(name)
    await show('form')
    await show('plain')
    expect(offered()).toEqual(name === 'getBackAction' ? [name] : [])
    await show('form')
    expect(offered()).toEqual([name])

    vi.mocked(wentBack).mockReturnValue(true)
    onTestFinished(() => void vi.mocked(wentBack).mockReturnValue(false))
    await show('plain')
    expect(offered()).toEqual([])
  },
)

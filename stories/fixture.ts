import { test as base, expect, type APIRequestContext, type Locator, type Page } from '@playwright/test'
import type { DemoOrder, Failure } from '../simulator/backend/world'
import type { Phone, PhoneState, ServiceName } from '../simulator/phone/handle'
import type { LoggedRequest } from '../simulator/shared/loggedRequest'

interface Opening extends Partial<PhoneState> {
  platform?: 'android' | 'ios'
  /** Who is logged in; see simulator/shared/people.ts. */
  person?: string
  /** Gives the person these roles (their keys in the configuration) in place of his own. */
  roles?: string[]
  /** A page of the simulator to open in place of the app, such as /phone/blocks. */
  at?: string
}

/** The servers as this test's phone sees them. No other test shares their orders, log, failures or clock. */
class Servers {
  constructor(
    private readonly client: APIRequestContext,
    readonly name: string,
  ) {}

  private async control<T>(method: string, path: string, data?: unknown): Promise<T> {
    const reply = await this.client.fetch(`/backend/control/${this.name}${path}`, { method, data })
    if (!reply.ok()) throw new Error(`${method} ${path}: ${await reply.text()}`)
    return (await reply.json()) as T
  }

  /** The page's requests whose path contains `pathPart`: decrypted, the oldest first. */
  async requests(pathPart = ''): Promise<LoggedRequest[]> {
    const all = await this.control<LoggedRequest[]>('GET', '/requests')
    return all.filter(({ path }) => path.includes(pathPart))
  }

  /** Waits until a request whose path contains `pathPart` has been sent, and returns the newest. */
  async sent(pathPart: string): Promise<LoggedRequest> {
    await expect.poll(async () => (await this.requests(pathPart)).length, `${pathPart} is sent`).not.toBe(0)
    return (await this.requests(pathPart)).pop()!
  }

  fail = (failure: Failure) => this.control('POST', '/failures', failure)
  /** Sends the responses that a failure with `held: true` keeps back. */
  release = () => this.control('POST', '/release')
  recover = () => this.control('DELETE', '/failures')
  encrypt = (on: boolean) => this.control('POST', '/encryption', { on })
  /** China time, such as 2026-12-26T09:00:00. */
  setClock = (now: string) => this.control('POST', '/clock', { now })
  order = (id: string) => this.control<DemoOrder>('GET', `/orders/${id}`)
  patchOrder = (id: string, fields: object) => this.control('PATCH', `/orders/${id}`, fields)
  /** Does what a button in the phone's own list does: `decide('FA-01', 'hana', 'END')` ends a visit. */
  decide = (id: string, person: string, outcome: string) =>
    this.control('POST', `/orders/${id}/decision`, { person, outcome })
  putOrder = (id: string, order: object) => this.control('PUT', `/orders/${id}`, order)
  patchPerson = (person: string, fields: object) => this.control('PATCH', `/people/${person}`, fields)
  forget = () => this.control('DELETE', '')
}

/** The simulated phone around the page: opens addresses, answers the page's calls and records them. */
export class Handset {
  /** The page's uncaught errors. Any that are left at the end fail the test: remove those that it expects. */
  readonly errors: string[] = []
  readonly toast
  private opened = false

  constructor(
    private readonly page: Page,
    private readonly servers: Servers,
  ) {
    page.on('pageerror', (error) => this.errors.push(error.message))
    // Playwright's clock catches the errors of timers and only logs them.
    page.on('console', (entry) => {
      const thrown = entry.type() === 'error' && /^\w*Error: (.*)/.exec(entry.text())
      if (thrown) this.errors.push(thrown[1]!)
    })
    this.toast = page.locator('.van-toast')
  }

  /** Opens an address in a fresh page, as a tap in the phone's list does. */
  async open(hash: string, opening: Opening = {}) {
    const { platform = 'android', person = 'anna', roles, at = '/', ...state } = opening
    if (roles) await this.servers.patchPerson(person, { roles })
    // The browser loads no new page when only the hash differs.
    if (this.opened) await this.page.goto('about:blank')
    this.opened = true
    await this.page.addInitScript((preset) => (window.phonePreset = preset), state)
    await this.page.goto(`${at}?token=${this.servers.name}.${person}&platform=${platform}${hash}`)
  }

  /** Changes the address inside the open page. */
  go = (hash: string) => this.page.evaluate((to) => void (location.hash = to), hash)

  /** The page's calls to the phone: all, or those of one service. */
  async calls(service?: ServiceName): Promise<{ service: ServiceName; args: unknown[] }[]> {
    const all = await this.page.evaluate(() =>
      window.phone.calls.map(({ service, args }) => ({ service, args })),
    )
    return service ? all.filter((call) => call.service === service) : all
  }

  /** Waits until the page has asked for a service, and gives the arguments of its newest call. */
  async called(service: ServiceName): Promise<unknown[]> {
    await expect.poll(async () => (await this.calls(service)).length, `${service} is called`).not.toBe(0)
    return (await this.calls(service)).pop()!.args
  }

  /** Calls a function that the page offers to the phone; returns whether the page offers it now. */
  answer = (...call: Parameters<Phone['answer']>) =>
    this.page.evaluate((given) => window.phone.answer(...given), call)

  set = (state: Partial<PhoneState>) =>
    this.page.evaluate((given) => void Object.assign(window.phone, given), state)
  logIn = () => this.page.evaluate(() => window.phone.logIn())
  back = () => this.page.evaluate(() => window.phone.back())
}

/**
 * Sheets and dialogs inside the simulated phone's iframe open without animation. On a busy machine Playwright can take
 * a moving one for still: its click is then pressed on a button and released beside it, and is lost without an error.
 */
function enterAtOnce() {
  if (window === window.top) return
  // Not right away: the script may run in the empty page that an iframe begins with, and not again in the app's.
  addEventListener('DOMContentLoaded', () => {
    const style = new CSSStyleSheet()
    style.replaceSync(`
      .van-popup-slide-bottom-enter-active { transition: none !important; transform: none !important }
      .van-dialog-bounce-enter-active { transition: none !important; transform: translateY(-50%) !important }`)
    document.adoptedStyleSheets = [style]
  })
}

/** Types a word that the phone's keyboard still composes, such as a Chinese one until it is picked. */
export async function compose(field: Locator, text: string) {
  await field.focus()
  const keyboard = await field.page().context().newCDPSession(field.page())
  const end = text.length
  await keyboard.send('Input.imeSetComposition', { text, selectionStart: end, selectionEnd: end })
}

export const test = base.extend<{ world: Servers; phone: Handset }>({
  context: async ({ context }, use) => {
    await context.addInitScript(enterAtOnce)
    await use(context)
  },
  world: async ({ request }, use, { testId, retry, repeatEachIndex }) => {
    const servers = new Servers(request, `${testId}-${repeatEachIndex}-${retry}`)
    await use(servers)
    await servers.forget()
  },
  phone: async ({ page, world }, use) => {
    await page.clock.install({ time: '2026-12-26T09:00:00+08:00' })
    const handset = new Handset(page, world)
    await use(handset)
    expect(handset.errors).toEqual([])
  },
})

export { expect }

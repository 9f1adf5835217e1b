import { test as base, expect, type APIRequestContext, type Page } from '@playwright/test'
import type { DemoOrder, Failure } from '../simulator/backend/world'
import type { Phone, PhoneState, ServiceName } from '../simulator/phone/handle'
import type { LoggedRequest } from '../simulator/shared/loggedRequest'

interface Opening extends Partial<PhoneState> {
  platform?: 'android' | 'ios'
  /** Who is logged in; see simulator/shared/people.ts. */
  person?: string
  /** Configuration keys of his roles, in place of his own. */
  roles?: string[]
  /** In place of the app: another page of the simulator. */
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

  /** What the page has asked of the servers, oldest first, in plain text. */
  async requests(pathPart = ''): Promise<LoggedRequest[]> {
    const all = await this.control<LoggedRequest[]>('GET', '/requests')
    return all.filter(({ path }) => path.includes(pathPart))
  }

  /** Waits for a request and gives the newest of its kind. */
  async sent(pathPart: string): Promise<LoggedRequest> {
    await expect.poll(async () => (await this.requests(pathPart)).length, `${pathPart} is sent`).not.toBe(0)
    return (await this.requests(pathPart)).pop()!
  }

  fail = (failure: Failure) => this.control('POST', '/failures', failure)
  /** Lets the answers go that a failure has `held`. */
  release = () => this.control('POST', '/release')
  recover = () => this.control('DELETE', '/failures')
  encrypt = (on: boolean) => this.control('POST', '/encryption', { on })
  /** China time, such as 2026-12-26T09:00:00. */
  setClock = (now: string) => this.control('POST', '/clock', { now })
  order = (id: string) => this.control<DemoOrder>('GET', `/orders/${id}`)
  patchOrder = (id: string, fields: object) => this.control('PATCH', `/orders/${id}`, fields)
  /** What the app's own buttons do to an order: `decide('FA-01', 'hana', 'END')` ends a visit. */
  decide = (id: string, person: string, outcome: string) =>
    this.control('POST', `/orders/${id}/decision`, { person, outcome })
  putOrder = (id: string, order: object) => this.control('PUT', `/orders/${id}`, order)
  patchPerson = (person: string, fields: object) => this.control('PATCH', `/people/${person}`, fields)
  forget = () => this.control('DELETE', '')
}

/** The phone in the user's hand, with the app's page in it. */
class Handset {
  /** Errors that no code of the page has caught; a test that expects some takes them out. */
  readonly errors: string[] = []
  readonly toast
  private opened = false

  constructor(
    private readonly page: Page,
    private readonly servers: Servers,
  ) {
    page.on('pageerror', (error) => this.errors.push(error.message))
    // The installed clock catches what a timer throws, and only logs it.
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
    // A new hash alone would stay in the old page.
    if (this.opened) await this.page.goto('about:blank')
    this.opened = true
    await this.page.addInitScript((preset) => (window.phonePreset = preset), state)
    await this.page.goto(`${at}?token=${this.servers.name}.${person}&platform=${platform}${hash}`)
  }

  /** Changes the address inside the open page. */
  go = (hash: string) => this.page.evaluate((to) => void (location.hash = to), hash)

  /** What the page has asked of the phone: every service, or one. */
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

  /** Calls a function of the page; tells whether anybody listened. */
  answer = (...call: Parameters<Phone['answer']>) =>
    this.page.evaluate((given) => window.phone.answer(...given), call)

  set = (state: Partial<PhoneState>) =>
    this.page.evaluate((given) => void Object.assign(window.phone, given), state)
  logIn = () => this.page.evaluate(() => window.phone.logIn())
  back = () => this.page.evaluate(() => window.phone.back())
}

/**
 * In the phone on the desk, sheets and questions stand in their place at once. On a busy machine one that still moves
 * can look as if it stood; a click is then pressed on its button and released beside it, and nobody is told.
 */
function enterAtOnce() {
  if (window === window.top) return
  const style = new CSSStyleSheet()
  style.replaceSync(`
    .van-popup-slide-bottom-enter-active { transition: none !important; transform: none !important }
    .van-dialog-bounce-enter-active { transition: none !important; transform: translateY(-50%) !important }`)
  document.adoptedStyleSheets = [style]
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

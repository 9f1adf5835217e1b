import { readFileSync } from 'node:fs'
import type { APIRequestContext } from '@playwright/test'
import type { OrderList, OrderScreen } from '../simulator/shared/orderList'
import { people } from '../simulator/shared/people'
import { visits, type Visit } from './everyScreen'
import { expect, test } from './fixture'
import { paleTexts } from './paleTexts'

const lines = Object.keys(visits)

async function menuOf(line: string) {
  return ((await import(`../simulator/backend/lines/${line}/menu.ts`)) as { pages: OrderScreen[] }).pages
}

async function listOf(request: APIRequestContext, world: string, person: string) {
  const reply = await request.get(`/backend/control/${world}/orders?person=${person}`)
  return ((await reply.json()) as OrderList[]).flatMap(({ orders }) => orders)
}

/** The address that the phone opens for a visit, with the data that it hands over. */
async function entryOf(request: APIRequestContext, world: string, line: string, visit: Visit) {
  const { person, order, button, path } = visit
  if (!button) return { text: '', path: path! }
  const entries = order
    ? (await listOf(request, world, person)).find(({ id }) => id === order)?.screens
    : await menuOf(line)
  const entry = entries?.find(({ text }) => text === button)
  if (!entry) throw new Error(`${person} finds no ${button} for ${order ?? 'the menu'}`)
  return { ...entry, path: path ?? entry.path }
}

for (const line of lines)
  for (const platform of ['android', 'ios'] as const)
    test(`every ${line} screen opens with its content on ${platform}`, async ({
      page,
      phone,
      world,
      request,
    }) => {
      test.setTimeout(180_000)
      for (const visit of visits[line]!) {
        const { path, popup, offline }: OrderScreen = await entryOf(request, world.name, line, visit)
        // Only Android keeps orders for working offline.
        if (offline && platform === 'ios') continue
        await test.step(path, async () => {
          await phone.open(`#${path}`, {
            person: visit.person,
            platform,
            row: popup ?? null,
            offline: offline ?? {},
          })
          await expect(page.locator('#app')).toContainText(visit.shows)
          await expect(page.locator('#app')).not.toContainText(/加载失败|重新加载|undefined|null|NaN/, {
            useInnerText: true,
          })
          expect(await page.evaluate(paleTexts), 'too pale').toEqual([])
          // The payment service answers "not paid yet" with a refusal.
          const refused = (await world.requests()).filter(
            ({ status, path }) => status >= 400 && !path.endsWith('GetPayOrderInfo'),
          )
          expect(refused).toEqual([])
          expect(phone.errors).toEqual([])
        })
      }
    })

test('no route is left out here, and no entry of the phone leads nowhere', async ({ world, request }) => {
  const routes = lines.flatMap((line) =>
    [...readFileSync(`src/${line}/routes.ts`, 'utf8').matchAll(/\bpath: '(.*?)'/g)].map(
      ([, path]) => new RegExp(`^${path!.replace('/:id?', '(/[^/?]+)?').replace(':id', '[^/?]+')}(\\?|$)`),
    ),
  )
  const visited: OrderScreen[] = []
  const offered: OrderScreen[] = []
  for (const line of lines) {
    for (const visit of visits[line]!) visited.push(await entryOf(request, world.name, line, visit))
    offered.push(...(await menuOf(line)))
  }
  for (const person of Object.keys(people))
    offered.push(...(await listOf(request, world.name, person)).flatMap(({ screens }) => screens))

  expect(routes.filter((route) => !visited.some(({ path }) => route.test(path)))).toEqual([])
  const inTheApp = offered.filter(({ decides, page }) => !decides && !page)
  expect(inTheApp.filter(({ path }) => !routes.some((route) => route.test(path)))).toEqual([])
})

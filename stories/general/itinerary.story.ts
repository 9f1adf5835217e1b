import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const map = '#/generalBusiness/itineraryPlan'
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const markers = (page: Page) => page.locator('#map .leaflet-marker-icon')
const handedOver = ([query]: unknown[]) => (typeof query === 'string' ? JSON.parse(query) : query) as unknown
const answer = (...mapInfoModelList: object[]) => ({ status: 200, body: { data: { mapInfoModelList } } })

test("a tap on an area or an order opens the phone's list; the mode is kept", async ({
  page,
  phone,
  world,
}) => {
  await phone.open(map, { mapMode: 0 })
  await page.getByText(/^浙江省：\d+单/).click()
  expect((await world.sent('GetAreaOrderInfoForAppMap')).body).toMatchObject({
    searchType: 0,
    zoomLevel: 5,
    title: null,
  })
  expect(handedOver(await phone.called('SearchMapModeList'))).toMatchObject({
    title: expect.stringMatching(/^浙江省 \(\d+\)$/),
    proCode: '330000',
    cityCode: null,
    areaCode: null,
  })

  // The present mode chosen once more begins anew: the user may have moved the map.
  await button(page, '模式').click()
  await page.getByRole('radio', { name: '省' }).click()
  await expect.poll(() => world.requests('GetAreaOrderInfoForAppMap')).toHaveLength(2)

  const order = { id: 'X', appCode: 'TY-X', workStatus: 3, locationLng: 120.4, locationLat: 30.3 }
  await world.fail({ path: 'ForAppMap', ...answer(order, { id: 'unplaced', workStatus: 3 }) })
  await button(page, '模式').click()
  await page.getByRole('radio', { name: '单' }).click()
  await expect(page.getByText('已接单+非本月退案')).toBeVisible()
  expect(await phone.called('saveMapModel')).toEqual([3])
  // The markers: the user, the one order that has a location, and the larger tap area around its pin.
  await expect(markers(page)).toHaveCount(3)
  await markers(page).last().click()
  expect(handedOver(await phone.called('SearchMapModeList'))).toMatchObject({
    id: 'X',
    title: 'TY-X',
    zoomLevel: 9,
  })
})

test('of two pins that touch, a finger finds the one on which it lies', async ({ page, phone, world }) => {
  const [west, east] = [120.4, 120.455].map((locationLng, place) => ({
    id: String(place),
    workStatus: 3,
    locationLng,
    locationLat: 30.3,
  }))
  await world.fail({ path: 'ForAppMap', ...answer(west!, east!) })
  await phone.open(map, { mapMode: 3 })
  const tapped = async (dx: number) => {
    const { x, y, width, height } = (await markers(page).last().boundingBox())!
    await page.mouse.click(x + width / 2 + dx, y + height / 2)
    return handedOver(await phone.called('SearchMapModeList'))
  }
  await expect(markers(page).last()).toBeVisible()
  expect(await tapped(0)).toMatchObject({ id: '1' })
  expect(await tapped(-20)).toMatchObject({ id: '0' })
  expect(await tapped(18)).toMatchObject({ id: '1' })
})

test('filters narrow the orders, and preset subjects outlast a reset', async ({ page, phone, world }) => {
  const sent = async () => (await world.sent('GetMyOrderInfoForAppMap')).body
  await phone.open(`${map}?type=1&fromMain=1&list=车辆盘点`, { mapMode: 1 })
  await expect(page.getByText('绍兴市：1单')).toBeVisible()
  await expect(button(page, '返回')).toBeHidden()
  await button(page, '时间').click()
  await page.getByRole('group', { name: '要求时间' }).getByText('今天').click()
  await page.getByRole('checkbox', { name: '未规划' }).click()
  await button(page, '确定').click()
  await expect.poll(sent).toMatchObject({ requiredTimeType: [1], appointTimeType: [4], pageFrom: 1 })
  await expect(page.getByText('绍兴市：1单')).toBeHidden()

  await page.getByRole('button', { name: '车辆盘点' }).first().click()
  await expect(page.getByRole('group', { name: '服务科目' }).getByText('车辆盘点')).toBeDisabled()
  // Looks in this menu only: the menu of the times may still be closing, and it has a reset button, too.
  await page.getByRole('menu', { name: '车辆盘点' }).getByRole('button', { name: '重置' }).click()
  await expect(page.getByText('绍兴市：1单')).toBeVisible()
  expect(await sent()).toMatchObject({ requiredTimeType: [], serviceSubjectList: ['车辆盘点'] })
})

test('a refused location, a failed load and an overtaken one leave a usable map', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(map, { mapMode: 1, place: { lng: 120.2, lat: 30.2, permisson: false } })
  await expect(phone.toast).toHaveText('未获取到定位权限')
  await expect(page.getByText(/^杭州市：/)).toBeVisible()

  await world.fail({ path: 'ForAppMap', status: 400, body: ['繁忙'], times: 1 })
  await button(page, '刷新').click()
  await expect(phone.toast).toHaveText('获取区域工单失败,繁忙')
  await expect(markers(page)).toHaveCount(0)

  await world.fail({ path: 'ForAppMap', ...answer({ cityName: '苏州市', count: 1 }), delay: 500, times: 1 })
  await world.fail({ path: 'ForAppMap', ...answer({ cityName: '杭州市', count: 7 }), times: 1 })
  const asked = page.waitForRequest(/ForAppMap/)
  await button(page, '刷新').click()
  const slow = await asked
  await phone.answer('initMap')
  await (await slow.response())?.finished()
  await page.clock.runFor(100)
  await expect(markers(page)).toHaveText(['杭州市：7单'])
})

test('orders are in sight before an iPhone tells where it is', async ({ page, phone }) => {
  const keepSilent = () => Object.defineProperty(window, 'getLocation', { get() {}, set() {} })
  await phone.open(map, { platform: 'ios', place: { lng: 118, lat: 34, permisson: true } })
  await expect(markers(page).first()).toBeInViewport()
  await page.evaluate(keepSilent)
  await button(page, '模式').click()
  await page.getByRole('radio', { name: '省' }).click()
  await expect(page.getByText(/^浙江省：/)).toBeInViewport()

  await page.addInitScript(keepSilent)
  await phone.open(map, { platform: 'ios' })
  await expect(markers(page).first()).toBeInViewport()
})

test('iOS starts with single orders; without the map library one line says so', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(map, { platform: 'ios', mapMode: 0 })
  expect((await world.sent('ForAppMap')).body).toMatchObject({ searchType: 3 })
  await expect(markers(page).first()).toBeAttached()

  await page.addInitScript(() => Object.defineProperty(window, 'mapLibrary', { get() {}, set() {} }))
  await phone.open(map)
  await expect(page.getByText('地图加载失败，暂时无法显示')).toBeVisible()
  await button(page, '返回').click()
  await phone.called('close')
})

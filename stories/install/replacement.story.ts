import type { OrderRecord } from '../../src/api/install/orderRecord'
import { expect, test } from '../fixture'
import { answer, button, codeField, command, photograph, pick, scan } from './deviceSteps'

const id = '0104-site'
const address = `#/orderReplacement/${id}`
const [deviceNo, cardNo] = ['860000000000051', '89860000000000000053']

test('a device is replaced on its way to the other car, over two visits', async ({ phone, world, page }) => {
  const yes = page.getByRole('radio', { name: '是', exact: true }).first()
  const other = '860000000000058'
  await phone.open(address, { scans: [deviceNo, deviceNo, other] })
  await button(page, '确认').click()
  await yes.click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('您还未更换过设备')
  await pick(page, '更换设备原因', '其他原因')
  await page.getByPlaceholder('请输入移机原因').fill('新车无常电')
  await pick(page, '更换设备原因', '其他原因')
  await scan(page, '设备号')
  await expect(codeField(page, '物联网卡')).toContainText(cardNo)

  // The same device scanned again keeps its card. For one whose card is not in stock, the former card's number stays.
  const lookups = () => world.requests('GetSimInfo')
  await scan(page, '设备号')
  await scan(page, '设备号')
  await expect(phone.toast).toHaveText('获取到的sim卡不在库，请手动输入')
  expect(await lookups()).toHaveLength(2)
  await button(page, '获取').click()
  await expect.poll(lookups).toHaveLength(3)
  await expect(codeField(page, '物联网卡')).toContainText(cardNo)
  await phone.back()
  await phone.called('close')

  await phone.open(address)
  await button(page, '确认').click()
  await expect(yes).toBeChecked()
  await expect(codeField(page, '设备号')).toContainText('860000000000058')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('设备有线定位终端 W200未上传硬件图片')
  await photograph(page, '施工信息', 1)
  await pick(page, '安装位置', '中控台内部')
  await command(page, '断油电')
  await command(page, '恢复油电')

  await button(page, '客户付款').click()
  await expect(button(page, '取消支付')).toBeVisible()
  const { body: fee } = await world.sent('SwitchOrder/AddFeeInfo')
  expect(Object.keys(fee as object)).toEqual(['workOrderInfo', 'workServiceInfo', 'workGoodsInfo'])
  await world.patchOrder(id, { record: { workFeeInfo: { payStatus: 1 } } })
  await page.clock.fastForward(5000)
  await world.fail({ path: 'GetOilCutTestStatus', delay: 1500, times: 1 })
  await button(page, '完成').click()
  await expect.poll(lookups).toHaveLength(5)

  await button(page, '提交').click()
  await expect(page.getByText('恢复成功，请打火测试')).toBeVisible()
  await answer(page, `【${cardNo}】与该设备获取的卡号不一致，请确认是否提交。`, '提交')
  await phone.called('close')
  expect((await world.sent('SwitchOrder/CompleteOrder')).body).toMatchObject({
    workGoodsInfo: [
      {
        workGoodsDetail: [
          {
            isChange: 1,
            reason: '新车无常电',
            materialNo: '860000000000009',
            workFixGoodsDetail: { newMaterialNo: '860000000000058', newLocationId: 'L4' },
          },
          { isChange: 1, reason: '其他原因', workFixGoodsDetail: { newMaterialTypeCode: '01020804' } },
        ],
      },
    ],
  })
})

test('who answers no after all gives up test, numbers and warehouse', async ({ phone, world, page }) => {
  const choice = (name: string) => page.getByRole('radiogroup', { name: '是否更换设备' }).getByText(name)
  await world.fail({ path: 'GetServiceWarehouseByModel', status: 200, body: { HasErrors: true } })
  await phone.open(address)
  await expect(phone.toast).toHaveText('获取实际服务人员所属仓库有误')
  await button(page, '确认').click()
  await choice('是').click()
  await pick(page, '更换设备原因', '原设备损坏')
  await scan(page, '设备号')
  await expect(codeField(page, '物联网卡')).toContainText(cardNo)
  await command(page, '断油电')
  await choice('否').click()
  await expect(phone.toast).toHaveText('当前处于断油电测试过程中，无法修改是否更换设备')
  await command(page, '恢复油电')
  await choice('否').click()
  await answer(page, '修改后需重新测试断油电，是否确定要继续修改？', '确定')
  expect((await world.sent('ResetOilCutTestStatus')).body).toMatchObject({ deviceNumber: deviceNo })

  await choice('是').click()
  await expect(page.getByRole('tabpanel')).toContainText(
    /用Varnok设备时必填.*原设备损坏.*请输入编码.*待测试/s,
  )
  await choice('否').click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('提交成功')
})

test('devices that move as they are need no warehouse, so the submit waits for none', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: '/GetWareHouseByLoginName', silent: true })
  await phone.open(address)
  await button(page, '确认').click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('提交成功', { timeout: 6000 })
})

test("another brand's device takes no test, and is handed in with the card that follows it", async ({
  phone,
  world,
  page,
}) => {
  const [goods] = ((await world.order(id)).record as OrderRecord).workGoodsInfo!
  const workGoodsInfo = { ...goods!.workGoodsInfo, brandCode: 'PP001002', brandName: '其他品牌' }
  await world.patchOrder(id, { record: { workGoodsInfo: [{ ...goods, workGoodsInfo }] } })
  await world.fail({ path: 'GetRuleByResource', status: 200, body: [] })
  await world.fail({ path: 'GetSimInfo', delay: 1000 })
  await phone.open(address, { scans: [deviceNo] })
  await button(page, '确认').click()
  await page.getByRole('radio', { name: '是', exact: true }).first().click()
  await pick(page, '更换设备原因', '原设备损坏')
  await pick(page, '安装位置', '中控台内部')
  await scan(page, '设备号')
  await expect(codeField(page, '设备号')).toContainText(deviceNo)
  await button(page, '提交').click()
  await phone.called('close')
  expect((await world.sent('SwitchOrder/CompleteOrder')).body).toMatchObject({
    workGoodsInfo: [{ workGoodsDetail: [{}, { workFixGoodsDetail: { newMaterialNo: cardNo } }] }],
  })
})

import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'
import { button } from './steps'

const address = '#/generalBusiness/orderDetail'
const on = (id: string) => ({ person: 'dora', row: { id } })
const value = (page: Page, label: string) => page.locator('.row', { hasText: label }).locator('.value')

test('an installation tells its way, its feedback and what was fitted', async ({ page, phone, world }) => {
  await world.patchOrder('CP-31', {
    status: 32,
    record: { parts: { chpWorkOrderInfo: { distance: 0 } } },
    actors: [{ userId: 'U9', fullName: '李四', loginName: 'li09', originName: '王五' }],
    feedback: [{ operatorName: '孙琪', appointStatus: 2, failText: '车主出差' }],
  })
  await phone.open(address, on('CP-31'))
  await expect(page.locator('.steps .passed .label')).toHaveText([
    '提交工单',
    '已接单',
    '勘测完成',
    '施工完成',
  ])
  await page.getByText('展开完整日志信息').click()
  await expect(page.getByText('接单人: 孙琪 电话: 13800000004')).toBeVisible()
  await expect(page.getByText('处理人由 王五 变更为 李四')).toBeVisible()
  await expect(page.getByText('待李四(li09)提交安装结果')).toBeVisible()
  expect(await world.requests('ChargerOrder/GetOrderInfoById')).toHaveLength(1)

  await button(page, '复制').last().click()
  expect(await phone.called('copyText')).toEqual(['浙江省杭州市余杭区爱橙街198号未来悦 B2-341'])
  await page.getByRole('tab', { name: '安装' }).click()
  await expect(value(page, '单程服务距离')).toHaveText('0')
  await expect(page.locator('tbody td:first-child')).toHaveText(['漏保'])
  await expect(page.getByText('安装附件')).toBeVisible()
  await page.getByText('更多反馈记录>>').click()
  await expect(page).toHaveURL(/#\/generalBusiness\/feedbackRecord\?id=CP-31$/)
})

test('a repair shows its materials only for a customer who takes them', async ({ page, phone, world }) => {
  await phone.open(address, on('AS-11'))
  await expect(page.locator('tbody td')).toHaveText(['主控板', 'MB-104', '1', '防水密封圈', '无编码', '4'])
  await expect(page.locator('.steps .label')).toHaveText(['提交工单', '已接单', '已完成'])

  await world.fail({ path: 'GetApolloValue', status: 400, body: ['无权限'] })
  await phone.open(address, on('AS-11'))
  await expect(phone.toast).toHaveText('获取阿波罗配置失败,无权限')
  await expect(value(page, '故障件SN')).toHaveText('MB-77120')
  await expect(page.getByRole('table')).toBeHidden()
})

import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'
import { fillReturn } from './documentSteps'

/** The simulated phone of one person, used as he would: by looking and tapping. */
async function phoneOf(page: Page, world: string, person: string) {
  await page.setViewportSize({ width: 1366, height: 860 })
  await page.goto(`/phone/?world=${world}&person=${person}`)
  const app = page.frameLocator('iframe')
  const tap = (name: string) => app.getByRole('button', { name, exact: true }).last().click()
  return {
    app,
    tap,
    answer: (question: string, name: string) =>
      app.getByRole('radiogroup', { name: question }).getByRole('radio', { name }).click(),
    async choose(label: string, option: string) {
      await app.locator(`:text-is("${label}")`).first().click()
      await app.getByRole('dialog', { name: label }).getByText(option).click()
      await expect(app.getByRole('dialog', { name: label })).toBeHidden()
    },
    agree: () => app.locator('.van-dialog').getByRole('button', { name: '确认' }).click(),
    /** Opens the order from the phone's list, and taps a button of its detail. */
    async begin(status: string, action: string) {
      await expect(page.locator('iframe')).toHaveCount(0)
      await page.getByRole('button', { name: /^车务/ }).click()
      const number = page.getByText('CW20261223-CW-1', { exact: true })
      await expect(page.getByRole('listitem').filter({ has: number })).toContainText(status)
      await number.click()
      await tap(action)
    },
  }
}

test('an errand goes from its dispatch to the return of its documents', async ({ page, context, world }) => {
  test.setTimeout(120_000)
  await context.clock.install({ time: '2026-12-26T09:00:00+08:00' })
  await world.setClock('2026-12-26T09:00:00')
  /** Moves the clocks of the servers and of the page on: the simulated customer needs a moment to pay. */
  async function waitUntil(time: string) {
    await world.setClock(`2026-12-26T${time}:00`)
    await context.clock.fastForward(5000)
  }

  const leader = await phoneOf(page, world.name, 'ben')
  await leader.begin('调度中', '分派')
  await leader.answer('资料交付方式', '车管所会面')
  await leader.answer('资料归还方式', '现场归还')
  await leader.choose('收件人员', '李伟')
  await leader.choose('接单人员', '李伟')
  await leader.tap('分派')
  await leader.agree()
  await expect(page.locator('iframe')).toHaveCount(0)

  const agent = await context.newPage()
  const { app, begin, tap, answer, choose, agree } = await phoneOf(agent, world.name, 'jon')
  await begin('等待工程师接单', '接单')
  await expect(app.getByText('李伟(liwei01)', { exact: true })).toBeVisible()
  await tap('接单')

  await begin('已接单', '预约')
  await app.getByPlaceholder('请填写预约备注').fill('车主十点到车管所')
  await tap('提交')

  await begin('已接单', '收件')
  await app.getByPlaceholder('请填写详细地址').fill('龙井路128号')
  await tap('确认')
  await app.getByText('请选择已集齐的文件').click()
  await app.getByText('全选').click()
  await tap('确认')
  await tap('添加照片')
  await tap('提交')
  await agree()

  await begin('已接单', '签约')
  await tap('生成合同')
  await expect(app.getByAltText('付款码')).toBeVisible()
  await waitUntil('09:01')
  await tap('完成')

  await begin('已接单', '客户收款')
  await expect(app.getByAltText('付款码')).toBeVisible()
  await waitUntil('09:02')
  await expect(app.getByText('收款成功')).toHaveCount(2)
  await agent.getByRole('button', { name: '‹' }).click()
  await agent.getByRole('button', { name: '✕' }).click()

  await begin('已接单', '提交结果')
  await tap('本人')
  await choose('办理方式', '车管所')
  await choose('办理团队', '自营团队')
  await answer('是否使用原件', '否')
  await choose('文书资料来源', '客户自带')
  await answer('是否申请备用金', '否')
  await app.getByText('1-6张').click()
  await app.getByText('拍照').click()
  await tap('提交')

  await begin('质检中', '归还')
  await fillReturn(app)
  await tap('提交')
  await agree()
  await expect(agent.locator('iframe')).toHaveCount(0)

  expect(await world.order('CW-1')).toMatchObject({
    status: 11,
    record: {
      orderInfo: { appointRemark: '车主十点到车管所', signUpStatus: 1, customerPayStatus: 1 },
      fileReceiveReturnInfo: { receiveInfo: { receiveName: '李伟' }, receiveState: 1, returnState: 1 },
      addressInfo: [{ addressTypeCode: '301', areaName: '南山区', address: '龙井路128号' }],
    },
  })
})

/*
 * Checks how the user's favourite tools are edited and shown on the workbench. Both tests hold
 * back responses with a promise, so that several changes are under way at the same time. The first
 * then expects all of them in the right order, and the second expects that a refusal undoes only
 * its own change.
 */
import type { Route } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const toolsPage = () => `${inject('app')}/#/adminPackage/pages/shopHome/shop-home`
/**
 * Reading and saving the favourites share this address, so handlers have to tell them apart by the
 * method where it matters.
 */
const common = '**/upms/shop/r/common*'

test('shows all tools on the workbench that a user has selected in quick succession', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner') })
  const { shown, press, back } = userActions(page)
  await press('管理常用')
  await press('编辑')
  let save = () => {}
  // The promise runs its function at once, so save is already the real release when the handler is
  // installed.
  const isHeld = new Promise<void>((resolve) => (save = resolve))
  await page.route(common, async (route) => {
    // Only saving is held back. Reading goes on as usual.
    if (route.request().method() === 'POST') await isHeld
    await route.continue()
  })
  // Three tools are removed and five added, which fills the list to its limit of ten.
  for (const name of ['卡项管理', '运费模板', '打印机管理']) await press(`移除 ${name}`)
  for (const name of ['优惠券', '待对账账单', '批采商城', '商品评价', '员工列表']) await press(`添加 ${name}`)
  await expect(shown).toContainText('常用菜单 10/10')
  // The eleventh tool is refused while saving is still held back, so the page does the counting
  // itself.
  await press('添加 结算账户')
  await page.getByText('常用工具不能超过10个！').waitFor()
  await press('移除 员工列表')
  await press('已添加 优惠券')
  await page.getByText('菜单已存在').waitFor()

  // The user leaves before anything has been saved. The workbench must still end up with the
  // latest selection.
  await back()
  save()
  const chosen = ['实物订单', '商品管理', '收银台', '全部客户', '预约单']
  const added = ['优惠券', '待对账账单', '批采商城', '商品评价']
  // Comparing with a list checks the number and the order: five old tools, then the four added
  // ones that are left.
  await expect(shown.locator('.tool')).toHaveText([...chosen, ...added])

  await press('批采商城')
  await page.getByText('当前环境不支持打开小程序').waitFor()
  await press('待对账账单')
  await expect(page).toHaveURL(/reconciled\?type=1$/)
})

test('adds the allowed tools to the workbench if the back end refuses one of them', async () => {
  const page = await openApp('about:blank', { stored: await loginStorageOf('owner') })
  const refusal = (msg: string) => ({ json: { code: 1, msg } })
  await page.route(common, (route) => route.fulfill(refusal('系统维护中')))
  await page.goto(toolsPage())
  const { shown, press } = userActions(page)
  await press('编辑')
  await shown.getByText('系统维护中').waitFor()
  await expect(shown.getByRole('button', { name: /^添加/ })).toHaveCount(0)
  await page.unroute(common)
  await press('重新加载')
  await expect(shown).toContainText('常用菜单 8/10')

  let answer = () => {}
  const isHeld = new Promise<void>((resolve) => (answer = resolve))
  const refuse = async (route: Route) => {
    await isHeld
    await route.fulfill(refusal('没有该菜单的权限'))
  }
  // Handles one request only. The first tool is held and refused, and the second goes to the back
  // end.
  await page.route(common, refuse, { times: 1 })
  await press('添加 优惠券')
  await press('添加 商品评价')
  answer()
  await page.getByText('没有该菜单的权限').waitFor()
  // The name has to match exactly, because '已添加 优惠券' for a tool that is already added contains the
  // same words.
  await shown.getByRole('button', { name: '添加 优惠券', exact: true }).waitFor()
  await shown.getByRole('button', { name: '移除 商品评价' }).waitFor()
})

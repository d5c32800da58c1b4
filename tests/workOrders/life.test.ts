/*
 * Follows one work order from the hall of open orders to its completion, then checks what an agent
 * and the shop's owner see of it. The clerk's page does all the work, and each step leaves the
 * order in the state that the next one needs, so their order can't change. The id from the hall
 * finds the order in the clerk's list, and the number read there finds it for the other two
 * accounts.
 */
import { inject, test } from 'vitest'
import { uploadPictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const address = (route: string) => `${inject('app')}/#/workOrderPackage/pages/${route}`
const openPage = async (username: string, route: string) =>
  userActions(await openApp(address(route), { stored: await loginStorageOf(username) }))

test("completes a work order, from accepting the order to the customer's signature", async () => {
  const clerk = await openPage('clerk', 'receivingHall/receivingHall')
  const { page, shown, rows, press, fill, addPicturesButton, expectToast } = clerk
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude: 120.62, latitude: 31.3 })

  const offered = rows.filter({ has: page.getByRole('button', { name: '我要接单' }) }).first()
  const id = /工单id：(\d+)/.exec((await offered.textContent())!)![1]!
  await offered.getByRole('button', { name: '我要接单' }).click()
  await shown.getByRole('button', { name: '定位信息' }).click()
  const places = page.getByRole('dialog', { name: '选择地点' })
  await places.getByRole('textbox').fill('吴中商城')
  await places.getByText('东吴北路31号').click()
  await press('出发接单')
  await expectToast('操作成功')
  await shown.getByRole('heading', { name: '工单列表' }).waitFor()
  // The locator is looked up again at each use, so it follows the row while its status and buttons
  // change.
  const order = rows.filter({ hasText: id })
  const number = /工单编号：(\d+)/.exec((await order.textContent())!)![1]!
  // Opens a step from the order's row, so the app has to be back on the list. Waiting for the
  // address makes sure that the position is known before the form is sent.
  const take = async (step: string) => {
    await order.getByRole('button', { name: step, exact: true }).click()
    await shown.getByRole('button', { name: '定位信息' }).filter({ hasText: '江苏省' }).waitFor()
  }
  await take('确认订单')
  await press('确认订单')
  await take('开始服务')
  await uploadPictures(addPicturesButton('图片凭证'), 'before')
  await press('开始服务')
  await take('完成服务')
  await uploadPictures(addPicturesButton('图片凭证'), 'after')
  await fill({ 过程描述: '已更换电容' })
  await press('提交')

  await order.getByRole('button', { name: '验收确认' }).click()
  await press('点击让客户进行签名')
  // One click leaves a dot, which is enough for "保存" to go through without the question about an
  // empty signature.
  await shown.getByRole('img', { name: '签名', exact: true }).click()
  await press('保存')
  await press('确认验收')
  // The accepted order must leave the tab that the list is showing.
  await expect(order).toHaveCount(0)

  const agent = await openPage('agent', 'worker/workerList/workerList')
  await agent.rows.filter({ hasText: '陈思思' }).click()
  await expect(agent.rows.filter({ hasText: number })).toContainText('已完成')
  const shop = await openPage('owner', `workOrderDetail/workOrderDetail?order_no=${number}`)
  // The parts must appear in this order. The customer chose no opinion, so the default is shown.
  await expect(shop.shown).toContainText(/陈思思.*已更换电容.*完成结果已完成.*满意度非常满意/)
})

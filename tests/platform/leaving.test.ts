/*
 * Checks that the app asks about unsaved input on the ways out of a form: its own back button, the
 * browser's, the button to the start page, and a tap beside a sheet or Escape. All tests wait for
 * the same question. Answering with 取消 must keep the input, and agreeing must close the form.
 * Untouched forms have to close without a question.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf, topPage } from '../browser'

setUpTestBrowser()

const question = '填写的内容还没有保存'

test.each<[what: string, below: string, way: string, field: string]>([
  ['existing goods', 'adminPackage/pages/mall/goodsspu/list', '修改价格', '商品标题'],
  ['a new coupon', 'adminPackage/pages/mall/coupon/couponinfo', '创建优惠券', '券名称'],
  ['an order remark at the counter', 'pages/home/index', '收银台', '订单备注'],
])('asks the user before he leaves a page with unsaved changes: %s', async (_, below, way, name) => {
  const page = await openApp(`${inject('app')}/#/${below}`, { stored: await loginStorageOf('owner') })
  const { press, back, field, answer } = userActions(page)
  // Starts from the page below and waits for the field, so that the following steps don't act on a
  // page that is still opening.
  const open = async () => {
    await topPage(page).getByRole('button', { name: way }).first().click()
    await field(name).waitFor()
  }
  await open()
  // Nothing has been filled in yet, so no question may appear. It would get in the way of the
  // second open().
  await back()
  await open()
  await field(name).fill('写了一半')
  // Both ways are refused in turn, and the input must survive each of them.
  for (const leave of [back, () => page.goBack()]) {
    await leave()
    await answer(question, '取消')
    await expect(field(name)).toHaveValue('写了一半')
  }
  await back()
  await answer(question)
  await page.waitForURL(`**/${below}`)

  // After a reload, the previous page is only in the browser's history.
  await open()
  await page.reload()
  await field(name).fill('写了一半')
  await page.goBack()
  await answer(question, '取消')
  // The refused step must leave the history as it was, or this second step would not lead to the
  // page below.
  await page.goBack()
  await answer(question)
  await page.waitForURL(`**/${below}`)

  // A page that was opened by its address has a button to the start page. This button must also warn the user about unsaved
  // input.
  await open()
  const address = page.url()
  // Without this detour, the browser would stay in the same document, because the address differs
  // from the current one in nothing but its hash at most. The blank page forces a fresh start of
  // the app.
  await page.goto('about:blank')
  await page.goto(address)
  await field(name).fill('写了一半')
  await press('首页')
  await answer(question)
  await page.waitForURL('**/#/pages/home/index')
})

test('asks the user before closing a sheet with unsaved input', async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/skuManagement/index`, {
    stored: await loginStorageOf('owner'),
  })
  const { press, tapBesideSheet, answer } = userActions(page)
  const name = page.getByRole('textbox', { name: '规格名称' })
  await press('新增规格')
  await name.waitFor()
  await tapBesideSheet()
  await expect(name).toBeHidden()

  await press('新增规格')
  await name.fill('产地')
  await tapBesideSheet()
  await answer(question, '取消')
  await expect(name).toHaveValue('产地')
  await page.keyboard.press('Escape')
  await answer(question)
  await expect(name).toBeHidden()
})

test('asks the user before he leaves a form while the phone is still looking for its position', async () => {
  const page = await openApp('about:blank', {
    stored: await loginStorageOf('owner'),
    settings: { technicianTenantId: '1465120394857263104' },
  })
  // This replacement returns an id but calls nobody back, so the search for the position goes on
  // without end. Init scripts work from the next load on, which is why the app is opened after
  // this line.
  await page.addInitScript(() => (navigator.geolocation.watchPosition = () => 1))
  await page.goto(`${inject('app')}/#/pages/home/index`)
  const { shown, press, back, field, answer } = userActions(page)
  // The search continues after the user has left the workbench.
  await press('您尚未授权定位，会影响功能使用 获取定位')
  await shown.getByRole('button', { name: '收银台' }).click()
  await field('订单备注').fill('写了一半')
  await back()
  await answer(question)

  // A search that was started on the same page.
  await page.goto(`${inject('app')}/#/businessPackage/pages/minShop/shopSetting/index`)
  await field('店铺名称').fill('写了一半')
  await shown.getByRole('button', { name: /地址/ }).click()
  await page.getByRole('button', { name: '使用我的位置' }).click()
  // The search is still waiting for a position here, and it must not keep the question from
  // appearing.
  await page.keyboard.press('Escape')
  await press('首页')
  await answer(question)
})

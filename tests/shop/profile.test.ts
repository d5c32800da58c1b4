/*
 * Checks the profile form of a shop: what it shows, what it sends and when it refuses to send
 * anything. Most tests change the response with the shop record, which lets them add odd values or
 * failures that the stored shop doesn't have. The expected request is built from the record that
 * the page has really received, so fields that the user didn't touch are compared as well.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const address = () => `${inject('app')}/#/adminPackage/pages/minShop/shopSetting/index`
/**
 * Matches only addresses with digits directly after the last slash, so an address such as
 * shopinfo/getShopQrcode/1 isn't affected.
 */
const record = /\/mall\/shopinfo\/\d+$/

/** Adds fields to the shop record in the responses of the back end. */
const addToShopReply = (page: Page, fields: object) =>
  page.route(record, async (route) => {
    // The request still goes to the back end, and the given fields are laid over its answer. They
    // win over stored fields of the same name.
    const reply = await (await route.fetch()).json()
    await route.fulfill({ json: { ...reply, data: { ...reply.data, ...fields } } })
  })

test('saves a new picture, name and settlement method of a shop, and shows the name at once', async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('admin') })
  // The home page has to show the old name first. The check at the end of the test then proves
  // that the new name has replaced it.
  await page.getByRole('button', { name: '城南鲜果' }).waitFor()
  // Each added field has its own purpose: a password that mustn't be shown, an interval that the
  // form has no option for, a card type as a number, and a table count that has to come back
  // unchanged.
  await addToShopReply(page, { password: 'Tulip-77', settlementInterval: 9, bankCardType: 2, tableCount: 24 })
  // Wait for the response with the fields that were added above. The home page may still be loading the shop without them.
  const reading = page.waitForResponse(
    async (answer) => record.test(answer.url()) && (await answer.text()).includes('Tulip-77'),
  )
  await page.goto(address())
  const { data: stored } = await (await reading).json()

  const { shown, press, tab, pick } = userActions(page)
  await tab('店铺信息')
  // The interval 9 has no option, so the form asks for a choice instead of showing a wrong one.
  await expect(shown.getByRole('button', { name: '结算周期' })).toHaveText(/请选择/)
  await expect(shown.getByRole('button', { name: '持卡类型' })).toHaveText(/对私$/)
  // The field stays empty although the response contains a password.
  await expect(shown.getByRole('textbox', { name: '登录密码' })).toHaveValue('')

  await choosePictures(shown.getByRole('button', { name: '点击上传店铺头像' }), 'shop')
  await page.getByText('上传成功').waitFor()
  await shown.getByRole('textbox', { name: '店铺名称' }).fill('城南鲜果二店')
  await shown.getByRole('button', { name: '结算方式' }).click()
  await pick('成本价结算')

  const imgUrl = expect.stringContaining('/sandbox/files/')
  // The base includes the added fields. An empty password field therefore must not erase the
  // password: the old value is expected in the request.
  const edited = { ...stored, imgUrl, name: '城南鲜果二店', settlementWay: 2 }
  const send = async () => {
    const saving = page.waitForRequest((one) => one.method() === 'PUT')
    await press('提交修改')
    return (await saving).postDataJSON()
  }
  // The shop has an unknown settlement interval. The form sends it unchanged, and the local back end refuses it.
  expect(await send()).toEqual(edited)
  await page.getByText('结算周期不存在').waitFor()
  // After a refusal the form keeps the entries, so that the user only has to correct the interval.
  await expect(shown.getByRole('textbox', { name: '店铺名称' })).toHaveValue('城南鲜果二店')

  await shown.getByRole('button', { name: '结算周期' }).click()
  await pick('半月结')
  await shown.getByRole('button', { name: '持卡类型' }).click()
  await pick('对公')
  await shown.getByRole('textbox', { name: '登录密码' }).fill('Iris-2026')
  // The card type was loaded as the number 2, but a newly picked one is sent as the text '1'. The
  // other values are those of the refused request.
  expect(await send()).toEqual({
    ...edited,
    settlementInterval: 7,
    bankCardType: '1',
    password: 'Iris-2026',
  })
  await page.getByText('修改成功').waitFor()
  await page.getByRole('button', { name: '城南鲜果二店' }).waitFor()
  // Neither the old nor the new password may be left in the local storage of the browser.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/Tulip|Iris/)
})

test('shows the company of a shop, unless the shop has none or the tenant hides companies', async () => {
  const stored = await loginStorageOf('owner')
  const page = await openApp(address(), { stored })
  const { shown, press } = userActions(page)
  await expect(shown.getByRole('group', { name: '信用代码' })).toHaveText(/91320506MA1XXXXX0A/)
  await press('反面照')
  await expect(page.locator('.van-image-preview')).toContainText('2 / 2')

  const site = await openApp(address(), { stored: await loginStorageOf('site') })
  // The text of the group is nothing but its own label, which means that this shop has no code to
  // show.
  await expect(userActions(site).shown.getByRole('group', { name: '信用代码' })).toHaveText('信用代码')

  // The tenant is read from the stored login, so that the setting applies to exactly this user.
  // The page then has neither tabs nor a settlement account.
  const { tenantId } = JSON.parse(stored.CLOUD_USER_KEY!)
  const plain = await openApp(address(), { stored, settings: { plainProfileTenantId: tenantId } })
  await plain.getByRole('heading', { name: '账号信息' }).waitFor()
  await expect(plain.getByRole('tab')).toHaveCount(0)
  await expect(plain.getByRole('heading', { name: '结算账户' })).toHaveCount(0)
})

test("doesn't overwrite a shop whose record couldn't be loaded", async () => {
  // The app is opened only after the handler is in place. Otherwise the first request for the shop
  // could get the normal response.
  const page = await openApp('about:blank', { stored: await loginStorageOf('owner') })
  await page.route(record, (route) => route.fulfill({ json: { code: 1, msg: '店铺服务维护中', data: {} } }))
  await page.goto(address())
  const { shown, press, tab, expectToast } = userActions(page)
  await tab('店铺信息')
  await shown.getByText('店铺服务维护中').waitFor()
  await expect(shown.getByRole('button', { name: '提交修改' })).toHaveCount(0)
  await page.unroute(record)
  await press('重新加载')
  await shown.getByRole('button', { name: '提交修改' }).waitFor()

  const saved: unknown[] = []
  page.on('request', (one) => one.method() === 'PUT' && saved.push(one.url()))
  // Reports success but contains no shop. The form reads the record again before it saves, and
  // without a record it must stop instead of sending its older copy.
  await page.route(record, (route) => route.fulfill({ json: { code: 0, data: null } }))
  await press('提交修改')
  await expectToast('没有读到最新内容，请稍后重试')
  expect(saved).toEqual([])
})

test("doesn't allow editing a shop profile while all shops are selected", async () => {
  // The id -1 stands for all shops. The entry comes after the stored login below, so it replaces
  // the selected shop.
  const shopId = JSON.stringify({ name: '租户', id: '-1' })
  const page = await openApp(address(), { stored: { ...(await loginStorageOf('admin')), shopId } })
  await userActions(page).shown.getByText('请先选择门店').waitFor()
})

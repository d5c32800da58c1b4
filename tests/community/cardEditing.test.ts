/*
 * Drives the pages for editing business cards, mainly through cases where saving or loading goes
 * wrong. `openAs` opens a page with a user's stored login and returns the actions for it. `once`
 * intercepts a single back-end call, and its callback decides whether the back end ever sees the
 * request, which is what separates a lost answer from a lost request. Interceptions and `sent`
 * must be set up before the press that triggers the request.
 */
import type { Locator, Page } from 'playwright-core'
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  userActions,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
} from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

const cards = 'businessPackage/pages/businessCard'

const openAs = async (username: string, page: string, more?: StartOptions) =>
  userActions(
    await openApp(`${inject('app')}/#/${cards}/${page}`, { stored: await loginStorageOf(username), ...more }),
  )

/** Handles the next request to the back-end function `method` by calling `end`. */
async function once(
  page: Page,
  method: string,
  end: (route: Parameters<Parameters<Page['route']>[1]>[0]) => Promise<void>,
) {
  // The handler stays registered after its one use, and this flag makes it pass on everything that
  // follows. It changes before `end` runs, so a second request that arrives while `end` is still
  // waiting isn't caught as well.
  let isNext = true
  await page.route(/php\/router\/rest/, async (route) => {
    // The quotation marks belong to the search text, so a method whose name merely contains
    // `method` doesn't match.
    if (!isNext || !route.request().postData()?.includes(`"${method}"`)) return route.fallback()
    isNext = false
    await end(route)
  })
}

/** Drags a picture to the position of another picture. */
async function drag(page: Page, picture: Locator, place: Locator) {
  const middle = async (tile: Locator) => {
    const { x, y, width, height } = (await tile.boundingBox())!
    return [x + width / 2, y + height / 2] as const
  }
  // Mouse coordinates refer to the visible area, so scrolling has to happen before the tiles are
  // measured. Both tiles must then be on the screen together.
  await place.scrollIntoViewIfNeeded()
  await page.mouse.move(...(await middle(picture)))
  await page.mouse.down()
  // Several intermediate moves make this a drag for code that follows the pointer, where a single
  // jump might not be noticed.
  await page.mouse.move(...(await middle(place)), { steps: 4 })
  await page.mouse.up()
}

test('creates a business card only once if the response gets lost, and then saves a correction', async () => {
  const { page, shown, press, fill, field, answer, expectToast, sent, back } = await openAs(
    'salon',
    'businessCardDeatil',
    {
      expected: lostAnswerError,
    },
  )
  await press('申请名片')
  await press('确认提交')
  await expectToast('请设置头像')
  await choosePictures(shown.getByRole('button', { name: '点击设置头像' }), 'portrait')
  await expectToast('上传成功')
  await fill({ 名片姓名: '苏曼', 店铺名称: '曼生活馆', 部门及岗位: '店长', 联系电话: '0512-6522' })
  await press('确认提交')
  await expectToast('联系电话有误')
  await fill({
    联系电话: '13900000001',
    微信号: 'suman',
    邮箱地址: 'su.man@example.com',
    公司简介: '做了八年',
  })

  const pictures = shown.getByRole('group', { name: '个人风采' })
  const tiles = pictures.locator('img')
  for (const [at, name] of ['door', 'window'].entries()) {
    await choosePictures(pictures.getByRole('button', { name: '选择图片' }), name)
    await expect(tiles).toHaveCount(at + 1)
    // The next picture waits until the status is gone, so the uploads finish in the order of the
    // tiles. The comparison of the two addresses below depends on that order.
    await expect(pictures.getByRole('status')).toHaveCount(0)
  }
  await drag(page, tiles.last(), tiles.first())

  await once(page, 'education.card_createCard', async (route) => {
    // `fetch` passes the request to the back end, and only its answer is dropped. The card
    // therefore exists although the page sees a failed connection, and the page has to find that
    // out to report success.
    await route.fetch()
    await route.abort()
  })
  const made = sent('education.card_createCard')
  await press('确认提交')
  await expectToast('操作成功')
  // These four values depend on the test data and the uploads, so they are taken out and checked
  // separately. The remaining fields are compared as a whole, which makes an unexpected additional
  // field fail the test.
  const { user_id, shop_id, avatar, user_image, ...card } = await made
  expect([user_id, shop_id, avatar].every(Boolean)).toBe(true)
  // Addresses of uploaded files contain increasing numbers. The first picture now has the higher number, so the pictures were
  // swapped.
  const [first, second] = user_image.split(',')
  expect(first > second).toBe(true)
  // The request carries the mail address with `#` in place of `@`. The form and the finished card
  // must still show `@`, as the checks further down demand.
  expect(card).toEqual({
    name: '苏曼',
    shop_name: '曼生活馆',
    shop_role: '店长',
    phone: '13900000001',
    weixin_code: 'suman',
    email: 'su.man#example.com',
    shop_msg: '做了八年',
    status: '1',
    if_show: '1',
    recommend_goods: '1',
    back_image: '',
    if_show_weixin: '-1',
  })

  await fill({ 部门及岗位: '店长、造型师' })
  const changed = sent('education.card_createCard')
  await press('确认提交')
  // The correction repeats all fields and adds an `id`, which the first request didn't have. With
  // it the request refers to the card that was stored despite the lost answer, instead of asking
  // for a second one.
  expect(await changed).toEqual({
    ...{ ...card, user_id, shop_id, avatar, user_image },
    id: expect.stringMatching(/^\d+$/),
    shop_role: '店长、造型师',
  })
  // Until the card is saved, the page ignores the mouse.
  await expectToast('操作成功')
  await expect(field('邮箱地址')).toHaveValue('su.man@example.com')

  // The request doesn't reach the back end. The stored card differs only in the order of its pictures.
  await drag(page, tiles.last(), tiles.first())
  await once(page, 'education.card_createCard', (route) => route.abort())
  await press('确认提交')
  // Unlike the first lost answer, this one must not be reported as a success, because the stored
  // card still has the old order. The next press then sends the form again.
  await answer('没有收到答复')
  await press('确认提交')
  await expectToast('操作成功')
  await back()
  await expect(shown).toContainText(/苏曼\s*编辑\s*店长、造型师/)
  await expect(shown).toContainText('su.man@example.com')
})

test('keeps changes to a business card that the owner has made on another phone', async () => {
  // Both pages load the card before either saves it, so `second` still holds the old 部门及岗位 when
  // `first` changes it.
  const first = await openAs('owner', 'businessCardInformation')
  const second = await openAs('owner', 'businessCardInformation')
  await first.fill({ 部门及岗位: '区域经理' })
  await second.fill({ 微信号: 'wx_new' })
  await first.press('确认提交')
  await first.expectToast('操作成功')

  // The card was loaded before. If the back end now refuses to return the card, the app must show an error instead of an empty
  // form.
  await once(second.page, 'education.card_showCard', (route) =>
    route.fulfill({ json: { code: 1, msg: '系统繁忙', data: null } }),
  )
  await second.press('确认提交')
  await second.expectToast('系统繁忙')
  // Registered after the refused attempt, so it captures the request of the second press. That
  // request must combine the new 微信号 from this page with 区域经理 from the other one, and the form
  // must show the merged value too.
  const saved = second.sent('education.card_createCard')
  await second.press('确认提交')
  expect(await saved).toMatchObject({ name: '沈国强', shop_role: '区域经理', weixin_code: 'wx_new' })
  await expect(second.field('部门及岗位')).toHaveValue('区域经理')
})

test("shows a retry button instead of an empty form if a business card can't be loaded", async () => {
  const { page, shown } = await openAs('owner', 'businessAdmin', { expected: lostAnswerError })
  // The interception begins once the menu page is open. It blocks every later request for the
  // card, unlike `once`, so a repeated attempt by the page can't hide the error.
  await page.route(/php\/router\/rest/, (route) =>
    route.request().postData()?.includes('card_showCard') ? route.abort() : route.fallback(),
  )
  await shown.getByRole('button', { name: /^基础信息/ }).click()
  await expect(shown.getByRole('button', { name: '重新加载' })).toBeVisible()
  await expect(shown.getByRole('button', { name: '确认提交' })).toHaveCount(0)
})

test("keeps showing a business card if it can't be reloaded", async () => {
  const { page, shown, press, expectToast, back } = await openAs('driver', 'businessCardDeatil')
  await press('编辑')
  await shown.getByRole('button', { name: /^基础信息/ }).click()
  await press('确认提交')
  await expectToast('操作成功')
  await back()
  // Set up between the two steps back, so opening and saving the form still work and the refusal
  // meets a later reload of the card.
  await once(page, 'education.card_showCard', (route) =>
    route.fulfill({ json: { code: 1, msg: '系统繁忙', data: null } }),
  )
  await back()
  await expect(shown).toContainText('系统繁忙')
  await expect(shown.getByRole('heading', { name: '马秀芳' })).toBeVisible()
  await expect(shown.getByRole('button', { name: '申请名片' })).toHaveCount(0)
})

test("doesn't offer goods for a business card while all shops are selected", async () => {
  // The stored shop with the id -1 represents the selection of all shops. It replaces the shop
  // that the login data may already contain.
  const stored = { ...(await loginStorageOf('admin')), shopId: JSON.stringify({ id: '-1', name: '租户' }) }
  const { shown } = await openAs('admin', 'recommendGoods?card_id=1', { stored })
  await expect(shown).toContainText('请先选择门店')
  await expect(shown.getByRole('switch')).toHaveCount(0)
})

test('changes the goods that a business card recommends, and undoes a change that the back end refuses', async () => {
  const { page, shown, press, expectToast, sent, back } = await openAs('owner', 'businessCardList')
  const { rows } = userActions(page)
  await rows.filter({ hasText: '沈国强' }).first().click()
  await press('编辑')
  const menu = shown.getByRole('button', { name: /^推荐商品/ })
  await menu.click()
  const block = (name: string) =>
    shown.locator('section').filter({ has: page.getByRole('heading', { name, exact: true }) })
  // Locators search the page anew at each use, so these two follow goods that move between the
  // sections.
  const [recommended, others] = [block('推荐商品').getByRole('switch'), block('其他商品').getByRole('switch')]
  const [apple, melon] = ['烟台红富士苹果 特大果 家庭分享装 冷链包邮 坏果包赔', '麒麟西瓜 8斤以上'].map(
    (name) => shown.getByRole('switch', { name }),
  )

  await expect(recommended).toHaveCount(3)
  await expect(others.first()).toHaveAttribute('aria-checked', 'false')
  const taken = sent('education.card_saveGoods')
  await apple!.click()
  await expectToast('操作成功')
  const { goods_list, ...card } = await taken
  expect(Object.values(card).every(Boolean)).toBe(true)
  // `goods_list` is JSON text inside the request and describes one goods. Its `action` is -1 here
  // because the switch is turned off.
  expect(JSON.parse(goods_list)).toEqual({
    goods_id: expect.stringMatching(/^\d+$/),
    goods_name: '烟台红富士苹果 特大果 家庭分享装 冷链包邮 坏果包赔',
    goods_price: 39.9,
    goods_image: expect.stringContaining('apple'),
    action: '-1',
  })
  // After a successful change the goods disappears from the page. It shows up in the other section
  // once the page is opened again, which the last lines of the test check.
  await expect(apple!).toHaveCount(0)

  // Holds the answer back so that the test can look at the switch while the request is still open.
  // `isAsked` reports that the request has arrived, and `refuse` then releases the refusal.
  // `asked()` comes first, but the waiting test continues only after the current step of the
  // handler, when `refuse` already has its real function.
  let refuse = () => {}
  const isAsked = new Promise<void>((asked) => {
    void once(page, 'education.card_saveGoods', async (route) => {
      asked()
      await new Promise<void>((answer) => (refuse = answer))
      await route.fulfill({ json: { code: 1, msg: '商品正在审核', data: null } })
    })
  })
  await melon!.click()
  await isAsked
  // The switch must change at once, before the back end has answered, and return to its old state
  // after the refusal.
  await expect(melon!).toHaveAttribute('aria-checked', 'true')
  refuse()
  await expectToast('商品正在审核')
  await expect(melon!).toHaveAttribute('aria-checked', 'false')

  await melon!.click()
  await expect(melon!).toHaveCount(0)
  await back()
  await menu.click()
  // Three goods were recommended, one was removed and one added, so the count is 3 again. The two
  // checks that follow show that the right ones changed places.
  await expect(recommended).toHaveCount(3)
  await expect(block('推荐商品')).toContainText('麒麟西瓜')
  await expect(block('其他商品')).toContainText('烟台红富士苹果')
})

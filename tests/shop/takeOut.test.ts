/*
 * Checks three pages of shop settings that are saved through the same address, each as one block
 * with its own name. A shared helper opens a page and decodes the block that a button sends, so
 * the tests can compare complete settings. They cover wrong input, refusals, settings that were
 * never saved or can't be loaded, and the shop that the settings are saved for.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

/**
 * The keys are also the names under which the blocks are sent, as ident in the request body.
 */
const routes = {
  takeOut: 'adminPackage/pages/waimai/index',
  delivery: 'adminPackage/pages/shopDelivery/index',
  orderSet: 'adminPackage/pages/orderSet/index',
}

/**
 * Starts on an empty page, so that the preparation can install handlers or scripts before the app
 * makes its first request.
 */
async function openBlock(ident: keyof typeof routes, username = 'owner', prepare?: (page: Page) => unknown) {
  const page = await openApp('about:blank', { stored: await loginStorageOf(username) })
  await prepare?.(page)
  await page.goto(`${inject('app')}/#/${routes[ident]}`)
  const actions = userActions(page)
  return {
    ...actions,
    type: (label: string, text: string) => actions.shown.getByRole('textbox', { name: label }).fill(text),
    turnSwitch: (label: string) => actions.shown.getByRole('switch', { name: label }).click(),
    /** Taps a button and returns the whole block of settings that is sent. */
    async savedBy(name: string) {
      const saving = page.waitForRequest('**/tvxmall/foodshopset/saveOrUpdate')
      await actions.press(name)
      // The settings are JSON text inside a JSON body, so they need a second parse. What remains
      // beside them is the id of the shop and the name of the block.
      const { data, ...where } = (await saving).postDataJSON()
      return { ...where, data: JSON.parse(data) }
    },
  }
}

const shopId = expect.stringMatching(/^\d{19}$/)

test("saves the take-out settings of a shop, and keeps fields that the page doesn't show", async () => {
  const { page, shown, press, turnWheels, type, turnSwitch, savedBy } = await openBlock('takeOut')
  await turnSwitch('自动接单')
  // This isn't written in digits, so the page reports it itself.
  await type('外卖起送费设置', '十五')
  await press('保存')
  await expect(shown.getByRole('alert')).toHaveText('外卖起送费设置(元)不正确')
  await type('外卖起送费设置', '20.5')
  // The field keeps only seven characters: 123456789 becomes 1234567.
  await type('可提前预约天数', '123456789')
  // This button shows the end of the booking time. Turning the wheels to 22 and 05 changes
  // endTime01, and also the second half of bookTime.
  await press('20:30')
  await turnWheels('22', '05')
  await shown.getByRole('radio', { name: '1小时' }).click()
  await shown.getByRole('checkbox', { name: '周日' }).click()
  await shown.getByRole('checkbox', { name: '周一' }).click()

  // The complete block, including fields that the test never touches. Typed amounts are text,
  // while switches and choices are numbers. The clicks on Sunday and Monday leave weeks with 7 and
  // without 1.
  const saved = {
    autoOrder: 0,
    mealTime: '20',
    minPrice: '20.5',
    takeOutTime: 1,
    notice: '下单满 49 元免配送费',
    noteLabel: '少盐#不要香菜#多给餐具',
    book: 1,
    bookMaxDay: '1234567',
    startTime01: '10:00',
    endTime01: '22:05',
    bookTime: '10:00—22:05',
    bookInterval: 2,
    weeks: [2, 3, 4, 5, 7],
    bookNum: '12',
    packingFee: '1.5',
  }
  await page.route('**/foodshopset/saveOrUpdate', (route) =>
    route.fulfill({ json: { code: 1, msg: '门店正在盘点' } }),
  )
  await savedBy('保存')
  await page.getByText('门店正在盘点').waitFor()
  await page.unroute('**/foodshopset/saveOrUpdate')
  // The first attempt was refused, so this one also shows that the page has kept all entries.
  expect(await savedBy('保存')).toEqual({ shopId, ident: 'takeOut', data: saved })
  await page.getByText('操作成功').waitFor()
  await page.waitForURL(/#\/pages\/home\/index/)

  await page.goto(`${inject('app')}/#/${routes.takeOut}`)
  await expect(shown.getByRole('textbox', { name: '外卖起送费设置' })).toHaveValue('20.5')
  await expect(shown.getByRole('switch', { name: '自动接单' })).not.toBeChecked()
})

test('starts with empty take-out settings if the shop has never saved any', async () => {
  const { shown, savedBy } = await openBlock('takeOut', 'site')
  await expect(shown.getByRole('checkbox', { checked: true })).toHaveCount(0)
  // Fields without a value, such as minPrice, are missing and not empty. The time range is made of
  // an empty start, a dash and an empty end, so only the dash is left.
  expect((await savedBy('保存')).data).toEqual({
    autoOrder: 0,
    takeOutTime: 0,
    book: 0,
    bookMaxDay: '',
    startTime01: '',
    endTime01: '',
    bookTime: '—',
    bookInterval: 0,
    weeks: [],
    bookNum: '',
  })
})

test('allows saving the delivery settings only after they have loaded', async () => {
  const address = '**/foodshopset/getSetByShopIdAndType*'
  // The handler is installed before the page opens, so the very first loading of the settings
  // fails.
  const { page, shown, press, savedBy } = await openBlock('delivery', 'owner', (page) =>
    page.route(address, (route) => route.fulfill({ json: { code: 1, msg: '设置服务维护中', data: null } })),
  )
  await shown.getByText('设置服务维护中').waitFor()
  // Without loaded settings there is nothing to save, and an empty form could overwrite the stored
  // ones.
  await expect(shown.getByRole('button', { name: '保存修改' })).toHaveCount(0)
  await page.unroute(address)
  await press('重新加载')
  expect((await savedBy('保存修改')).data).toMatchObject({ rain1Money: '2', riderTip: true })
})

test('in the delivery settings, keeps the extra pay by weight when the user switches to extra pay by number of pieces', async () => {
  const { shown, type, savedBy } = await openBlock('delivery')
  // This amount is entered before the switch to pieces hides its field. It's still expected as
  // kg1Money in the request.
  await type('5KG以上补贴', '1.5')
  await shown.getByRole('radio', { name: '按件数' }).click()
  await expect(shown.getByRole('textbox', { name: '5KG以上补贴' })).toHaveCount(0)
  await type('10件以上补贴', '4')
  await type('夜间配送补贴', '6')
  expect(await savedBy('保存修改')).toEqual({
    shopId,
    ident: 'delivery',
    data: {
      rain1Money: '2',
      rain2Money: '5',
      type: 'num',
      kg1Money: '1.5',
      kg2Money: '3',
      num2Money: '4',
      timeMoney: '6',
      riderTip: true,
    },
  })
})

test("saves only the order settings that the user has changed, and always for the user's own shop", async () => {
  // Puts another shop into the local storage before the app starts. The request must use the shop
  // of the login instead.
  const { page, shown, turnSwitch, savedBy } = await openBlock('orderSet', 'agent', (page) =>
    page.addInitScript(() => localStorage.setItem('shopId', '{"id":"1"}')),
  )
  // One switch is changed once, the other twice. The second is off again at the end, but it's sent
  // as false because the user has touched it. Switches that nobody touched don't appear in the
  // block.
  await turnSwitch('订单语音提示')
  await turnSwitch('退款按钮')
  await turnSwitch('退款按钮')
  await expect(shown.getByRole('switch', { checked: true })).toHaveCount(1)
  const own = await page.evaluate(() => JSON.parse(localStorage.getItem('CLOUD_USER_KEY')!).shopId)
  expect(await savedBy('保存修改')).toEqual({
    shopId: own,
    ident: 'orderSet',
    data: { voice: true, refund: false },
  })
})

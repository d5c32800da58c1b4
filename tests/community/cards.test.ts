/*
 * Checks how a business card is viewed, liked, shared and handed to the phone. The browser tests
 * use `openAs`, which loads the stored login and adds helpers for the clipboard and two buttons.
 * The phone tests start on an empty page instead, because the simulated bridge must be in place
 * before the scripts of the app run. They replace entries of `answers` so that the page itself
 * displays what the app passed to the phone, and the test can read it there.
 */
import { inject, test } from 'vitest'
import { installPhoneBridge } from '../bridge'
import type { PhoneWindow } from '../bridge'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const detail = 'businessPackage/pages/businessCard/businessCardDeatil'

async function openAs(username: string, route: string) {
  const page = await openApp(`${inject('app')}/#/${route}`, { stored: await loginStorageOf(username) })
  const actions = userActions(page)
  // `copied` reads the clipboard from within the page, which the browser refuses without this
  // permission.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  return {
    ...actions,
    copied: () => page.evaluate(() => navigator.clipboard.readText()),
    like: actions.shown.getByRole('button', { name: /^靠谱/ }),
    edit: actions.shown.getByRole('button', { name: '编辑', exact: true }),
  }
}

test("opens a colleague's business card and allows only one like", async () => {
  const { page, shown, rows, press, back, expectToast, sent, copied, like, edit } = await openAs(
    'owner',
    'businessPackage/pages/businessCard/businessCardList',
  )
  const colleague = rows.filter({ hasText: '马秀芳' }).getByRole('button')
  await expect(colleague).toContainText('driver@example.com')
  // The card belongs to somebody else and has neither an introduction nor recommended goods, so
  // those headings and the edit button must be missing completely.
  await colleague.click()
  await expect(shown.getByRole('heading', { name: '行业案例' })).toBeVisible()
  await expect(shown.getByRole('heading', { name: /公司简介|推荐商品/ })).toHaveCount(0)
  await expect(shown.getByRole('heading', { name: '动态' })).toBeVisible()
  await expect(edit).toHaveCount(0)

  await shown.getByRole('button', { name: '加我微信' }).click()
  await expectToast('复制成功')
  expect(await copied()).toBe('wx_driver')
  // The page runs in a plain browser here, without the phone bridge, so the app has to answer with
  // a message. The test with the bridge further down covers the successful case.
  await press('存入通讯录')
  await expectToast('添加失败')
  await press('进入小程序')
  await expectToast('当前环境不支持打开小程序')

  const refusal = { code: 1, msg: '操作太频繁', data: null }
  const isLike = /card_likeCard/
  // Only likes are refused, while other calls still reach the back end. After the refusal the
  // counter must stay at 0 and the button must remain usable, because the same button is pressed
  // again below.
  await page.route('**/php/router/rest', (route) =>
    isLike.test(route.request().postData() ?? '') ? route.fulfill({ json: refusal }) : route.fallback(),
  )
  await like.click()
  await expectToast(refusal.msg)
  await expect(like).toHaveText('靠谱:0')
  // Without this, the second like would be refused too.
  await page.unrouteAll()

  const vouched = sent('education.card_likeCard')
  await like.click()
  await expect(like).toHaveText('靠谱:1')
  await expect(like).toBeDisabled()
  // The ids have 19 digits, more than a JavaScript number can hold exactly, so they have to be
  // sent as text. `stringMatching` fails for a number.
  expect(await vouched).toEqual({
    type: '1',
    shop_id: expect.stringMatching(/^\d{19}$/),
    card_id: expect.stringMatching(/^\d{19}$/),
    user_id: expect.stringMatching(/^\d{19}$/),
    avatar: expect.stringContaining('face-2'),
    user_name: '沈国强',
  })

  // Opening the card again shows that the like is remembered beyond the page on which it was
  // given.
  await back()
  await colleague.click()
  await expect(like).toHaveText('靠谱:1')
  await expect(like).toBeDisabled()

  // This step comes last, because the browser may ask about the call and ignore taps until the user answers.
  await shown.getByRole('button', { name: '拨打电话' }).click()
  await expectToast('正在拨打 13800000005')
})

test("shows the edit button on the user's own business card, unless the card was opened through a shared link", async () => {
  const { page, shown, rows, press, expectToast, copied, edit } = await openAs(
    'owner',
    'businessPackage/pages/businessCard/businessCardList',
  )
  await rows.filter({ hasText: '沈国强' }).getByRole('button').click()
  await expect(edit).toBeVisible()
  await press('分享名片')
  await expectToast('复制成功')
  const shared = await copied()
  // The pattern ends right after the card's id, so a shared link can't carry a `user_id`. The page
  // that opens from it must then hide the edit button, even for the owner.
  expect(shared).toMatch(new RegExp(`#/${detail}\\?card_id=\\d{19}$`))

  // Read while the user's own card is open, because its address ends with the `user_id` needed
  // later. Everything after `user_id=` is taken, so this works only while it is the last
  // parameter.
  const own = new URL(page.url()).hash.split('user_id=')[1]
  // The addresses differ only after the `#`, so the browser changes the route without loading the
  // app again. `void` keeps the assigned text from being returned.
  const open = (address: string) => page.evaluate((to) => void (location.href = to), address)
  await open(shared)
  await expect(shown.getByRole('heading', { name: '沈国强' })).toBeVisible()
  await expect(edit).toHaveCount(0)

  // Go back to the list. Then open another user's card, but with the signed-in user's id in the address.
  await page.goBack()
  // Two steps are needed, one from the shared link to the user's own card and one from there to
  // the list.
  await page.goBack()
  await rows.filter({ hasText: '李想' }).getByRole('button').click()
  await expect(shown.getByRole('heading', { name: '李想' })).toBeVisible()
  await open(page.url().replace(/user_id=.*/, `user_id=${own}`))
  await expect(shown.getByRole('heading', { name: '李想' })).toBeVisible()
  await expect(edit).toHaveCount(0)
})

test('offers to create a business card if the user has none', async () => {
  const { page, shown, press } = await openAs('salon', detail)
  await expect(shown).toContainText('当前还未申请名片')
  await press('申请名片')
  await expect(page).toHaveURL(/businessCardInformation$/)
})

test("passes a business card to the phone's address book as a file", async () => {
  const page = await openApp('about:blank', { expected: /weixin:/ })
  // Init scripts run at each page load before the page's own scripts, so they are added while the
  // page is still empty. The next script relies on the `answers` that the bridge puts on `window`.
  await page.addInitScript(installPhoneBridge, await loginStorageOf('owner'))
  await page.addInitScript(() => {
    const { answers } = window as unknown as PhoneWindow
    answers['Filesystem.writeFile'] = ({ path, data }) => {
      // The app passes the file as Base64. `atob` returns one character per byte, so the bytes
      // must be decoded as UTF-8 to recover Chinese text. The title of the document then carries
      // the result to the test.
      const bytes = Uint8Array.from(atob(data as string), (letter) => letter.charCodeAt(0))
      document.title = new TextDecoder().decode(bytes)
      return { uri: `file:///cache/${path as string}` }
    }
  })
  await page.goto(`${inject('app')}/#/${detail}`)
  const { press, expectToast } = userActions(page)
  await press('存入通讯录')
  // The title is meaningful only after the file was written, so the test waits until the app asks
  // to open that file.
  await page.waitForFunction(() => (window as unknown as PhoneWindow).asked.includes('FileOpener.open'))
  expect(await page.title()).toContain('TEL;TYPE=CELL:13800000002')
  await press('进入小程序')
  await expectToast('当前环境不支持打开小程序')
})

// Each row pairs a setting with the text that the page must show after the press.
test.each([
  ['https://shops.example.com/app/', 'https://shops.example.com/app/#/' + detail],
  ['', '暂未开通分享功能'],
])(
  'shares a link to a business card only if the address of the browser version is set: "%s"',
  async (webAddress, expected) => {
    const page = await openApp('about:blank', { settings: { webAddress } })
    await page.addInitScript(installPhoneBridge, await loginStorageOf('owner'))
    await page.addInitScript(() => {
      const { answers } = window as unknown as PhoneWindow
      // Writes the shared address into the page, so the check at the end can search the body for a
      // link and for a message in the same way.
      answers['Share.share'] = ({ url }) => document.body.append(String(url))
    })
    await page.goto(`${inject('app')}/#/${detail}`)
    await userActions(page).press('分享名片')
    await expect(page.locator('body')).toContainText(expected)
  },
)

/*
 * Follows the owner of a shop without records through its empty lists, each of which must lead to
 * the page where the missing thing can be added. `openNewShop` creates and approves a shop and
 * returns the usual actions plus `open` and `follow`. The tests then go from one empty list to the
 * next, and return to see the new record or the kept entries.
 */
import { inject, test } from 'vitest'
import { defaultSettings } from '../../sandbox/settings.ts'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser } from '../browser'
import { approveAndSignIn } from './admission'

setUpTestBrowser()

/** Opens a new shop without any records, and signs in as its owner. */
async function openNewShop() {
  const page = await openApp(inject('app'))
  const phone = '13912340003'
  const shop = { name: '小蒋糕团', phone, password: 'Peony-31', realName: '蒋恒' }
  // The credential identifies the client and not a user, since nobody is signed in at this point.
  const { clientCredential } = defaultSettings() as { clientCredential: string }
  await page.request.post(`${inject('app')}/mall/shopinfo/inside/addShop`, {
    data: shop,
    headers: { authorization: `Basic ${clientCredential}` },
  })
  await approveAndSignIn(page, phone, shop.password)
  const actions = userActions(page)
  return {
    ...actions,
    // Passes through an empty page, so that the app starts afresh and loads its lists again
    // instead of only changing the hash.
    async open(address: string) {
      await page.goto('about:blank')
      await page.goto(`${inject('app')}/#/${address}`)
    },
    /** Checks the text of an empty list, and opens the page that its button leads to. */
    async follow(missing: string, title: string) {
      const note = actions.shown.locator('.empty').filter({ hasText: missing })
      await note.getByRole('button', { name: '去添加' }).click()
      await actions.shown.getByRole('heading', { name: title, exact: true }).waitFor()
    },
  }
}

test('leads the owner of a new shop to bookable staff and their schedule', async () => {
  const { page, shown, rows, open, follow, press, back, fill } = await openNewShop()
  await open('adminPackage/pages/scheduling/index')
  await follow('暂无预约主体', '添加预约主体')

  await fill({ 主体名称: '场所一' })
  // The owner already counts as staff, so the list of selectable staff would not be empty without
  // this faked response.
  await page.route('**/staff/noAppoint**', (route) => route.fulfill({ json: { code: 0, data: [] } }))
  await press('选择店员 请选择店员')
  await follow('暂无可选店员', '员工详情')
  // From here on the real list is needed, because the owner is selected from it after going back.
  await page.unroute('**/staff/noAppoint**')
  await back()
  await page.getByRole('dialog', { name: '选择店员' }).getByRole('button', { name: '蒋恒' }).click()
  // The name was entered before the detour to the staff page and must have survived it.
  await expect(shown.getByLabel('主体名称')).toHaveValue('场所一')

  await shown.getByRole('radio', { name: '场所' }).click()
  await choosePictures(shown.getByRole('button', { name: '选择图片' }), 'face')
  await shown.getByRole('button', { name: '删除' }).waitFor()
  await press('保存')
  await expect(rows).toHaveText(/场所一/)

  await open('adminPackage/pages/appointmentList/staffArrangeList')
  await follow('暂无排班信息', '员工排班')
  // A new shop already has some shifts, so the empty list has to be faked.
  await page.route('**/*appintmentPlanList*', (route) =>
    route.fulfill({ json: { code: 0, data: { list: [], count: 0 } } }),
  )
  await rows.getByRole('button').click()
  // Matches the buttons of the weekdays, whose names start with `周`, one more character and a
  // space.
  await shown.getByRole('button', { name: /^周. / }).first().click()
  await page.getByText('：暂无班次，请在管理后台添加').waitFor()
})

test('leads the owner of a new shop to the first goods and the first card, and then offers the card', async () => {
  const { page, shown, open, follow, press, tab, back, fill } = await openNewShop()
  await open('adminPackage/pages/checkstand/index')
  await press('全部商品')
  await follow('暂无在售商品，请添加并审核', '全部商品')
  await back()
  await page.getByRole('button', { name: '关闭' }).click()

  await tab('开卡')
  await shown.getByRole('radio', { name: '次卡' }).click()
  await follow('暂无次卡', '新增卡项')
  // The form must open with the kind of card that was missing, not with its default.
  await expect(shown.getByRole('radio', { name: '次卡' })).toBeChecked()
  await back()
  await shown.getByRole('radio', { name: '充值卡' }).click()
  await follow('暂无充值卡', '新增卡项')
  await fill({ 卡名称: '糕团储值卡', 充值金额: '500', 卡内余额: '500' })
  await choosePictures(shown.getByRole('button', { name: '选择图片' }), 'card')
  await page.getByText('上传成功').waitFor()
  await press('保 存')
  // Saving leads back to the sale of cards, which must offer the new card without a reload.
  await expect(shown.getByRole('radio', { name: '糕团储值卡' })).toBeVisible()
})

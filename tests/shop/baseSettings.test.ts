/*
 * Edits a shop's basic settings and checks the block that is saved: opening hours, pictures, the
 * open or closed state, and what happens when loading or saving is refused. `openSettings` goes
 * through the workbench and changes only the hash, which leaves a moment in which `prepare` can
 * watch or replace the request that reads the settings. `saveSettings` presses the button and
 * returns the sent block, which the tests compare with what was loaded and entered.
 */
import type { Page, Response } from 'playwright-core'
import { inject, test } from 'vitest'
import { choosePictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

const route = 'adminPackage/pages/shopInfo/index'
const readRequests = '**/foodshopset/getSetByShopIdAndType*'
const saveRequests = '**/foodshopset/saveOrUpdate'

/** Opens the workbench, calls `prepare`, and then opens the shop's settings. */
async function openSettings(prepare?: (page: Page) => unknown) {
  const settings = { productTenantId: '1465120394857263104' }
  const page = await openApp(inject('app'), { stored: await loginStorageOf('owner'), settings })
  // Waits until the workbench has loaded the shop and its state before moving on.
  await page.getByRole('button', { name: '营业中' }).waitFor()
  // Has to run before the hash changes, because the settings are requested right after that.
  await prepare?.(page)
  await page.evaluate((to) => (location.hash = to), `#/${route}`)
  return userActions(page)
}

/** Saves the page and returns the block of settings that was sent. */
async function saveSettings({ page, press }: ReturnType<typeof userActions>) {
  const saving = page.waitForRequest(saveRequests)
  await press('保存提交')
  // `data` is itself a JSON string inside the JSON body, hence the second parse below. The
  // remaining keys must be exactly the shop and the kind of settings.
  const { data, ...about } = (await saving).postDataJSON()
  expect(about).toEqual({ shopId: expect.stringMatching(/^\d{19}$/), ident: 'base' })
  return JSON.parse(data)
}

test('sets opening hours past midnight for several days at once, and then for a single day', async () => {
  const actions = await openSettings()
  const { page, shown, press, turnWheels, expectToast } = actions
  const day = (name: string) => shown.getByRole('group', { name })
  await expect(day('周一')).toContainText('08:00-22:00')

  const sheet = page.getByRole('dialog').filter({ hasText: '选择日期：' })
  const inSheet = (name: string) => sheet.getByRole('button', { name, exact: true })
  // Matches a time button whether it is still unset or already shows a time such as 18:00. Each
  // period has two of them: 0 and 1 are the start and end of the first period, 2 and 3 those of
  // the second.
  const times = sheet.getByRole('button', { name: /^请选择时间$|:/ })
  async function choose(at: number, hour: string, minute: string) {
    await times.nth(at).click()
    await turnWheels(hour, minute)
  }

  await press('批量设置')
  // The days start out ticked, so these two clicks exclude 周一 and 周二, which therefore keep their
  // old hours.
  await sheet.getByRole('checkbox', { name: '周一' }).click()
  await sheet.getByRole('checkbox', { name: '周二' }).click()
  await choose(0, '18', '00')
  // The end is still missing. The sheet must refuse and stay open, since the next step continues
  // in it.
  await inSheet('确认保存').click()
  await expectToast('请设置时间段')
  await choose(1, '02', '00')
  await inSheet('确认保存').click()
  await sheet.waitFor({ state: 'hidden' })
  await expect(day('周二')).toContainText('08:00-22:00')
  // An end earlier than the start counts as the following day. The page marks it with 次日, whereas
  // the saved value is plain '18:00-02:00'.
  await expect(day('周三')).toContainText('18:00-次日02:00')

  await day('周六').getByRole('button', { name: '编辑' }).click()
  // When a single day is edited, the other days can't be added to the selection.
  await expect(sheet.getByRole('checkbox', { name: '周五' })).toBeDisabled()
  // Adds two periods to the existing one. The second gets its times through buttons 2 and 3, and
  // the third is deleted while still empty, so two periods are saved, joined by a comma.
  await inSheet('添加').click()
  await inSheet('添加').click()
  await choose(2, '11', '30')
  await choose(3, '14', '00')
  await inSheet('删除').last().click()
  await inSheet('确认保存').click()
  await expect(day('周六')).toContainText('11:30-14:00')
  await shown.getByRole('switch', { name: '周日营业' }).click()
  await shown.getByRole('switch', { name: '营业状态' }).click()

  const night = '18:00-02:00'
  const { status, openTimes } = await saveSettings(actions)
  expect(status).toBe('0')
  // `saleDate` counts from 1 for 周一 to 7 for 周日. The day switched off keeps its hours and only
  // gets `isChoose: 0`.
  expect(openTimes).toEqual([
    { saleDate: 1, businessTime: '08:00-22:00', isChoose: 1 },
    { saleDate: 2, businessTime: '08:00-22:00', isChoose: 1 },
    { saleDate: 3, businessTime: night, isChoose: 1 },
    { saleDate: 4, businessTime: night, isChoose: 1 },
    { saleDate: 5, businessTime: night, isChoose: 1 },
    { saleDate: 6, businessTime: `${night},11:30-14:00`, isChoose: 1 },
    { saleDate: 7, businessTime: night, isChoose: 0 },
  ])
  await expectToast('操作成功')
  await shown.getByRole('button', { name: '休息中' }).waitFor()
})

test("changes the pictures in a shop's settings, and keeps fields that the page doesn't show", async () => {
  let reading: Promise<Response> | undefined
  // `void` keeps the callback from returning the promise. `openSettings` awaits what `prepare`
  // returns, and the response can't come before the hash changes, so returning it would block
  // until the timeout.
  const actions = await openSettings((page) => void (reading = page.waitForResponse(readRequests)))
  const { data: stored } = await (await reading!).json()
  const { shown, pick } = actions
  const row = (name: string) => shown.getByRole('group', { name })
  const remove = (name: string, at = 0) => row(name).getByRole('button', { name: '删除' }).nth(at).click()
  async function add(name: string) {
    // Counts the pictures first, so that the wait below ends when the new one has really been
    // added. A later removal by position depends on that.
    const pictures = await row(name).getByRole('button', { name: '删除' }).count()
    await choosePictures(row(name).getByRole('button', { name: '选择图片' }), name)
    await expect(row(name).getByRole('button', { name: '删除' })).toHaveCount(pictures + 1)
  }

  await remove('店铺logo')
  await row('店铺logo').getByText('请选择店铺logo').waitFor()
  await add('店铺logo')
  await add('门店照片')
  // The shop starts with two photos and the new one is third. Removing position 1 leaves the first
  // stored photo and the upload, as expected below.
  await remove('门店照片', 1)
  await add('商家资质')
  await shown.getByRole('textbox', { name: '店铺名称' }).fill('城南鲜果')
  await shown.getByRole('button', { name: '经营类目' }).click()
  await pick('餐饮美食')

  const uploaded = expect.stringMatching(/\/sandbox\/files\/\d+\.svg$/)
  const block = await saveSettings(actions)
  // Starting from the stored block proves that fields without an input survive. Photos are saved
  // as plain links, whereas a new qualification wraps its link in `response`.
  expect(block).toEqual({
    ...stored,
    shopName: '城南鲜果',
    shopLogoUrl: uploaded,
    majorId: expect.stringMatching(/^\d{19}$/),
    major: [block.majorId],
    images: [stored.images[0], uploaded],
    qualifications: [...stored.qualifications, expect.objectContaining({ response: { link: uploaded } })],
  })
  // The comparison above takes `majorId` from the block itself, so this line is what proves that
  // the category changed.
  expect(block.majorId).not.toBe(stored.majorId)
})

test('keeps a shop closed if a colleague has closed it while the settings were being edited', async () => {
  // Two separate sessions, both loaded while the shop is still open.
  const [actions, colleague] = [await openSettings(), await openSettings()]
  await actions.shown.getByRole('textbox', { name: '店铺名称' }).fill('城南鲜果')
  await colleague.shown.getByRole('switch', { name: '营业状态' }).click()
  await saveSettings(colleague)
  await colleague.expectToast('操作成功')
  // The first page was loaded with the shop open and its switch wasn't touched. It must send the
  // closed state all the same, or saving a new name would reopen the shop.
  expect(await saveSettings(actions)).toMatchObject({ shopName: '城南鲜果', status: '0' })
})

test('allows saving the shop settings only after they have loaded, and keeps all entries after a refusal', async () => {
  const refuse = (msg: string) => ({ json: { code: 1, msg } })
  const actions = await openSettings((page) =>
    page.route(readRequests, (route) => route.fulfill(refuse('设置服务维护中'))),
  )
  const { page, shown, press, expectToast } = actions
  await shown.getByText('设置服务维护中').waitFor()
  // Saving before loading could overwrite the stored settings with an empty form, so there must be
  // no button.
  await expect(shown.getByRole('button', { name: '保存提交' })).toHaveCount(0)
  await page.unroute(readRequests)
  await press('重新加载')

  const name = shown.getByRole('textbox', { name: '店铺名称' })
  await name.fill('')
  await press('保存提交')
  await expect(shown.getByRole('alert')).toHaveText(['请输入店铺名称'])
  await name.fill('城南鲜果')
  await shown.getByRole('radio', { name: '24小时营业' }).click()
  await expect(shown.getByRole('group', { name: '周一' })).toHaveCount(0)

  // Refuses a single save. The second attempt reaches the sandbox with the same entries.
  await page.route(saveRequests, (route) => route.fulfill(refuse('店铺名称已被使用')), { times: 1 })
  await press('保存提交')
  await expectToast('店铺名称已被使用')
  await expect(name).toHaveValue('城南鲜果')
  const { shopName, businessTime, openTimes } = await saveSettings(actions)
  // The weekly hours are hidden during round-the-clock opening, but their five entries are still
  // sent.
  expect([shopName, businessTime, openTimes.length]).toEqual(['城南鲜果', '1', 5])
})

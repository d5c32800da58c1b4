/*
 * Checks the pages on which a worker reads what others have written: the form filled in by the
 * customer, with its attachments, and the reports about an order. Some tests change the back end's
 * answers on the way to the browser, to give an attachment another name, type or address. Such
 * routes have to be in place before the form is opened, because that is when its data is
 * requested.
 */
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { sampleIdGenerator } from '../../sandbox/framework/values.ts'
import { installPhoneBridge } from '../bridge'
import type { PhoneWindow } from '../bridge'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

async function openPage(route: string, start: StartOptions = {}) {
  const stored = await loginStorageOf('worker')
  // Here `start` comes last, so a `stored` in it would replace the login data completely.
  const page = await openApp(`${inject('app')}/#/workOrderPackage/pages/${route}`, { stored, ...start })
  const actions = userActions(page)
  return {
    ...actions,
    // Replaces the `answer` of `userActions`, which responds to a dialog. Here it finds the
    // customer's answer to a question of the form.
    answer: (question: string | RegExp) => actions.shown.getByRole('group', { name: question }),
  }
}

/** Gives the document in a customer's form another file name. */
async function renameDocument(page: Page, name: string, contentType: string) {
  // Changes only the first "contract.pdf" in the answer and keeps its status and headers. The
  // second route then serves the file under its new name, which the browser requests in encoded
  // form.
  await page.route('**/remarkGroupUseRecord/item/*', async (route) => {
    const answer = await route.fetch()
    await route.fulfill({ response: answer, body: (await answer.text()).replace('contract.pdf', name) })
  })
  await page.route(`**/${encodeURIComponent(name)}`, (route) => route.fulfill({ contentType, body: 'PK' }))
}

test('shows the texts, pictures, videos and voice message of a form that a customer has filled in', async () => {
  const { page, rows, shown, answer } = await openPage('workorderList/workorderList')
  await renameDocument(page, '合同 2026.pdf', 'application/pdf')
  await rows.filter({ hasText: '检修' }).first().getByRole('button', { name: '表单详情' }).click()
  await expect(answer('期望时间')).toHaveText('期望时间：09:00 至 12:00')
  await expect(answer('已经试过')).toContainText('电源 重新插拔 更换插座;')
  const video = answer('视频和资料').locator('video')
  // The duration is NaN until the video's metadata has loaded, and NaN is never greater than 1, so
  // this waits for a video that can be read.
  await expect.poll(() => video.evaluate(({ duration }: HTMLVideoElement) => duration)).toBeGreaterThan(1)

  await answer('报修语音').getByRole('button', { name: '播放' }).click()
  await answer('报修语音').getByRole('button', { name: '播放中' }).click()
  await answer('报修语音').getByRole('button', { name: '播放' }).waitFor()

  await shown.getByRole('button', { name: '现场照片 2' }).click()
  await page.getByText('2 / 3').waitFor()
  await page.keyboard.press('Escape')

  // Has to wait for the event before the click, or a quick download could be missed.
  const saved = page.waitForEvent('download')
  await answer('视频和资料').getByRole('button', { name: '购买合同.pdf' }).click()
  // The button shows the label from the form, but the saved file is named after its address, with
  // the space and the Chinese characters decoded.
  expect((await saved).suggestedFilename()).toBe('合同 2026.pdf')
})

// Either sign must be enough to block the file: the content type of an app behind the name of a
// picture, or the file ending in capital letters with a general content type.
test.each([
  ['现场照片.jpg', 'application/vnd.android.package-archive'],
  ['photo.APK', 'application/octet-stream'],
])("doesn't open an app that a customer has attached to a form: %s, %s", async (name, contentType) => {
  // The bridge has to exist before the app's own scripts run, so it is installed on a blank page
  // and takes effect with the next `goto`.
  const page = await openApp('about:blank')
  await page.addInitScript(installPhoneBridge, await loginStorageOf('worker'))
  await renameDocument(page, name, contentType)
  await page.goto(`${inject('app')}/#/workOrderPackage/pages/workorderList/workorderList`)
  const { rows, shown, expectToast } = userActions(page)
  await rows.filter({ hasText: '检修' }).first().getByRole('button', { name: '表单详情' }).click()
  await shown.getByRole('button', { name: '购买合同.pdf' }).click()
  await expectToast('文件是应用安装包，已阻止打开')
  // The message alone doesn't prove that the file stayed closed, so the calls that reached the
  // phone are checked as well.
  expect(await page.evaluate(() => (window as unknown as PhoneWindow).asked)).not.toContain('FileOpener.open')
})

test('refuses to download an attachment if its address would send a request to the back end', async () => {
  const { page, rows, press, expectToast } = await openPage('workorderList/workorderList')
  // The double slash and the encoded letter make the address look different from the usual one, so
  // comparing plain text wouldn't recognize it.
  const forged = `${inject('app')}/php//%72outer/rest?method=Offer.accept`
  await page.route('**/remarkGroupUseRecord/item/*', async (route) => {
    const answer = await route.fetch()
    // Replaces the whole address, from the opening quote to the file name.
    const body = (await answer.text()).replace(/[^"]*contract\.pdf/, forged)
    await route.fulfill({ response: answer, body })
  })
  let isSent = false
  // Once true, `isSent` stays true, whatever requests follow.
  page.on('request', (request) => (isSent ||= request.url() === forged))
  await rows.filter({ hasText: '检修' }).first().getByRole('button', { name: '表单详情' }).click()
  await press('购买合同.pdf')
  await expectToast('下载文件失败')
  expect(isSent).toBe(false)
})

test("goes back if the form of a work order doesn't exist", async () => {
  const { page, rows, answer, expectToast, shown } = await openPage('workorderList/workorderList', {
    settings: { isShow: false },
  })
  await rows.getByRole('button', { name: '报修内容' }).first().click()
  await expect(answer(/./).first()).toBeVisible()
  // Only the part after the "#" changes, so the app keeps running after a form has been open.
  // Without parameters it must not show that form again.
  await page.goto(`${inject('app')}/#/workOrderPackage/pages/formDetails/formDetails`)
  await expectToast('表单不存在')
  await expect(shown.getByRole('heading', { name: '表单详情' })).toHaveCount(0)
})

test('lists the reports about a work order, newest first, with videos and voice messages', async () => {
  // Takes the twentieth id of the generator. The test depends on the sample data using the same
  // sequence of ids.
  const id = Array.from({ length: 20 }, sampleIdGenerator('workorder')).at(-1)
  const { page, shown } = await openPage(`completeSituation/completeSituation?orderId=${id}`)
  // The newest report comes first, so the end of the work is at 0 and its start at 2.
  const [end, progress, start] = [0, 1, 2].map((at) => shown.getByRole('listitem').nth(at))
  await expect(end!).toContainText(/使用配件明细零部件名称：启动电容.*过程描述：.*其他备注：.*签到地址：/)
  await expect(start!).toContainText('问题描述：')
  await expect(start!.getByRole('button', { name: '图片' })).toHaveCount(2)

  await progress!.getByRole('button', { name: '点击播放' }).click()
  await progress!.getByRole('button', { name: '6s' }).waitFor()
  // Opens the second video, to make sure that the dialog plays the chosen one and not simply the
  // first.
  await progress!.getByRole('button', { name: '播放视频' }).nth(1).click()
  await expect(page.getByRole('dialog', { name: '视频' }).locator('video')).toHaveAttribute('src', /after$/)
})

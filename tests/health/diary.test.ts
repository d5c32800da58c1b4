/*
 * Drives the health file pages through Playwright and checks deleting files, writing a diary entry
 * and the calendar of daily forms. The tests begin with openFiles, which logs in as the owner,
 * opens the list of people and returns the user actions, the list rows and a helper that opens one
 * person's file. Routes replace chosen server answers to provoke a refusal or a changed list,
 * while the other requests still reach the back end. Waits for a request are created before the
 * press that sends it.
 */
import { inject, test } from 'vitest'
import {
  choosePictures,
  expect,
  userActions,
  loseNextAnswer,
  lostAnswerError,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
  scrollToLast,
} from '../browser'

setUpTestBrowser()

async function openFiles() {
  const address = `${inject('app')}/#/healthPackage/pages/selectTester/selectTester`
  const actions = userActions(
    await openApp(address, { stored: await loginStorageOf('owner'), expected: lostAnswerError }),
  )
  // Takes direct children of the sheet only, so items of a nested list don't count as people.
  const people = actions.shown.locator('.sheet > li')
  const openFile = async (name: string) => {
    await people.filter({ hasText: name }).getByRole('button').click()
    await expect(actions.shown.getByRole('heading', { name: '我的档案' })).toBeVisible()
  }
  return { ...actions, people, openFile }
}

test('deletes only the selected health files', async () => {
  const { page, shown, people, press, expectToast, openFile, back } = await openFiles()
  // Locators are evaluated anew at each use, so these two keep pointing at the right rows after
  // the list reloads or shrinks.
  const [kept, leaving] = [people.filter({ hasText: '王建国' }), people.filter({ hasText: '沈嘉禾' })]
  await expect(people.first()).toHaveText(/^沈国强.本人138\*{4}0002$/)
  await openFile('沈嘉禾')
  await back()

  await press('管理')
  // The row marked 本人 offers no checkbox, so it can't be selected for deletion.
  await expect(people.first().getByRole('checkbox')).toHaveCount(0)
  await kept.getByRole('checkbox').click()
  // Cancelling clears the selection.
  await press('取消')
  await press('管理')
  // The number in the label is the proof: if the earlier selection were still held, it would read
  // 1 and this press would find no button. Deleting with nothing selected still reports success.
  await press('删除选中成员（0）')
  await expectToast('删除成功')

  // In this mode a tap on the row's button selects the person instead of opening the file, which
  // raises the number on the delete button to 1.
  await leaving.getByRole('button').click()
  // Some back ends count how often a file was read, so the list differs each time it loads.
  let count = 0
  // The counter runs on across rows and loads: with two files the first load gives 1 and 2, the
  // next 3 and 4. A selection that relied on comparing whole rows would therefore be lost after a
  // reload. The route has no limit, so it covers later loads too.
  await page.route('**/customerFile/list', async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = await response.json()
    const read = data.map((file: object) => ({ ...file, readCount: ++count }))
    await route.fulfill({ response, json: { ...reply, data: read } })
  })
  // Refuses one deletion and then steps aside, so the second press reaches the back end. The label
  // must still read 1 at that point, because a refusal may not clear the selection.
  await page.route('**/batchDelete', (route) => route.fulfill({ json: { code: 1, msg: '档案使用中' } }), {
    times: 1,
  })
  await press('删除选中成员（1）')
  await expectToast('档案使用中')
  const sending = page.waitForRequest('**/batchDelete')
  await press('删除选中成员（1）')
  // Exactly one id may be sent, and as a string: a number of 19 digits exceeds 2^53 and would lose
  // its last digits in JavaScript.
  expect((await sending).postDataJSON()).toEqual([expect.stringMatching(/^\d{19}$/)])
  await expect(leaving).toHaveCount(0)
  await expect(kept).toBeVisible()
  await press('取消')
  await expect(shown.getByRole('button', { name: '建立档案' })).toBeVisible()
})

test('keeps an unfinished health diary entry while the user looks at another tab', async () => {
  const { page, shown, rows, press, tab, field, addPicturesButton, expectToast, openFile } = await openFiles()
  await openFile('沈国强')
  await tab('报告日记')
  const talk = rows.filter({ hasText: '快走四十分钟' })
  await talk.getByRole('button', { name: '共25条回复' }).click()
  await expect(talk.getByText('孙红梅：')).toHaveCount(6)
  await talk.getByRole('button', { name: '收起' }).click()
  // A count of zero requires the replies to be gone from the page, not merely hidden.
  await expect(talk.getByText('孙红梅：')).toHaveCount(0)
  await scrollToLast(rows)
  await expect(rows.filter({ hasText: '第一天记录' })).toBeVisible()

  await press('添加备注')
  await field('备注').fill('写在别处')
  // Both tabs have a form with the same field name, so the test checks that a draft neither leaks
  // into the other tab nor disappears on return.
  await tab('不良记录')
  await press('添加备注')
  await expect(field('备注')).toHaveValue('')

  await tab('报告日记')
  await expect(field('备注')).toHaveValue('写在别处')
  await field('备注').fill('晚饭后散步')
  await choosePictures(addPicturesButton('图片上传'), 'park')
  // The delete button belongs to the added picture. Without this wait the entry could be submitted
  // before the picture is part of it.
  await shown.getByRole('button', { name: '删除' }).waitFor()
  const records = '**/customerDynamic/record'
  await page.route(records, (route) => route.fulfill({ json: { code: 1, msg: '系统繁忙' } }), { times: 1 })
  await press('提交备注')
  await expectToast('系统繁忙')
  // The first submission was refused, and this one is stored but its answer is lost. There is no
  // third press, so the app itself has to find out that the entry exists.
  await loseNextAnswer(page, records)
  const sending = page.waitForRequest(records)
  await press('提交备注')
  expect((await sending).postDataJSON()).toEqual({
    fileId: expect.stringMatching(/^\d{19}$/),
    dynamicType: 1,
    content: '晚饭后散步',
    images: [expect.stringContaining('/')],
  })
  await expect(rows.first()).toContainText('晚饭后散步')
  await expect(rows.first().getByRole('button', { name: '图片 1' })).toBeVisible()
  // Exactly one matching row shows that the lost answer didn't lead to a duplicate entry.
  await expect(rows.filter({ hasText: '晚饭后散步' })).toHaveCount(1)
})

test('shows for each day which health forms are filled in and which are still missing', async () => {
  const { shown, press, tab, expectToast, openFile } = await openFiles()
  await openFile('沈国强')
  await tab('健康日记')
  const day = shown.locator('.day-shown')
  // Remembers the day and the month as plain text before moving through the calendar, so the end
  // of the test can check the way back.
  const today = (await day.textContent())!
  const month = shown.getByRole('heading', { name: /^\d+年\d+月$/ })
  const monthShown = (await month.textContent())!

  await press('下个月')
  await expect(month).not.toHaveText(monthShown)
  // The 15th of next month lies in the future on whatever day the test runs, so its forms can't be
  // filled in yet.
  await press('15')
  await expect(day).toHaveText(/-15$/)
  await press('睡眠与饮水 未上报')
  await expectToast(`${await day.textContent()}才能上报`)

  // Two steps are needed: the first returns to the current month, the second reaches the month
  // before it.
  await press('上个月')
  await press('上个月')
  await shown
    .getByRole('button', { name: /^\d\d 已上报$/ })
    .first()
    .click()
  // The character before the space tells the buttons apart: a day reads like "07 已上报" and ends in
  // a digit, whereas a form's name must end in a non-digit to match here.
  await shown
    .getByRole('button', { name: /\D 已上报$/ })
    .first()
    .click()
  await expectToast('已经上报过了哦')

  await press('下个月')
  await shown.locator('[aria-current=date]').click()
  await expect(day).toHaveText(today)
  await press('不适记录 未上报')
  await expectToast('功能开发中，敬请期待')
  await expect(month).toHaveText(monthShown)
})

/*
 * Walks through the pages on which a shop manages technicians from outside: its partners with
 * their reviews and records, and its blacklist. `openPage` signs in as the shop, opens one of
 * these pages and can move the browser to another time zone. The first test ends the partnership
 * it began, so the count in the heading goes from 1 to 2 and back.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf, scrollToLast } from '../browser'

setUpTestBrowser()

async function openPage(route: string, timezoneId?: string) {
  const page = await openApp(`${inject('app')}/#/businessPackage/pages/appoint/${route}`, {
    stored: await loginStorageOf('salon'),
  })
  // Pacific/Kiritimati is 14 hours ahead of UTC. Midnight there is 10:00 UTC on the day before, so
  // a date that the page wrongly converted to UTC would be one day early and fail the check of
  // `start_time`.
  if (timezoneId) {
    const devTools = await page.context().newCDPSession(page)
    await devTools.send('Emulation.setTimezoneOverride', { timezoneId })
  }
  const actions = userActions(page)
  return {
    ...actions,
    technician: (name: string) => actions.rows.filter({ hasText: name }),
  }
}

test('adds a technician of another shop as a partner and ends the partnership again', async () => {
  const { page, shown, press, back, tab, turnWheels, rows, technician, answer } = await openPage(
    'shareMenberLIst',
    'Pacific/Kiritimati',
  )
  await expect(shown.getByRole('heading')).toHaveText('外部合作技师管理(1)')

  await press('添加合作技师')
  const sheet = page.getByRole('dialog')
  await expect(sheet.getByText('暂无技师')).toBeVisible()
  await sheet.getByRole('button', { name: '查找' }).click()
  const found = sheet.getByRole('listitem')
  await expect(found.filter({ hasText: '艾尔肯' })).toContainText('已加入黑名单')
  await expect(found.filter({ hasText: '赵敏' }).getByRole('button', { name: '已添加' })).toBeDisabled()
  // The spaces around the name must not keep the search from finding the technician.
  await sheet.getByRole('textbox').fill(' 姚静怡 ')
  await sheet.getByRole('button', { name: '查找' }).click()
  await expect(found).toHaveCount(1)
  await found.getByRole('button', { name: '添加' }).click()
  // Declining must change nothing: the next step needs the button to be called ‘添加’ still.
  await answer('确认建立合作?', '取消')
  await found.getByRole('button', { name: '添加' }).click()
  await answer('确认建立合作?')
  await expect(found.getByRole('button')).toHaveText('已添加')
  await sheet.getByRole('button', { name: '关闭' }).click()
  await expect(shown.getByRole('heading', { level: 1 })).toHaveText('外部合作技师管理(2)')

  await technician('姚静怡').getByText('评分').click()
  await expect(shown.getByText('地区:苏州市-姑苏区')).toBeVisible()
  await expect(shown.getByRole('article')).toHaveCount(3)
  await press('查看全部评价')
  await expect(shown.getByRole('heading')).toHaveText(/^姚静怡\(\d(\.\d)?分\)$/)
  // Scrolling comes before the count, so that rows which load on scrolling are included.
  await scrollToLast(rows)
  await expect(rows).toHaveCount(13)
  // The first step leaves the reviews, the second the technician's page.
  await back()
  await back()

  await technician('姚静怡').getByRole('button', { name: '接单记录' }).click()
  await expect(shown.getByText('暂无相关数据')).toBeVisible()
  await tab('已完成')
  const served = rows.filter({ hasText: '已完成' })
  await expect(served).toHaveText(/时间:20\d\d-\d\d-\d\d预约项目:.+客户:.+ \/ 1\d{10}/)
  // The day is read from the row, so the test doesn't depend on when the sample data was made.
  // Split at the hyphens, it gives the year, month and day for the three wheels.
  const day = /时间:([\d-]{10})/.exec((await served.textContent())!)![1]!
  const asked = page.waitForRequest(/start_time/)
  await tab('选择日期')
  await turnWheels(...day.split('-'))
  expect(new URL((await asked).url()).searchParams.get('start_time')).toBe(`${day} 00:00:00`)
  // Choosing a date must not change the selected status. The last tab now shows the day instead of
  // its former label.
  await expect(shown.getByRole('tab', { selected: true })).toHaveText('已完成')
  await expect(shown.getByRole('tab').last()).toHaveText(day)
  await expect(served).toContainText(day)
  await back()

  await technician('姚静怡').getByRole('button', { name: '取消与姚静怡的合作' }).click()
  await answer('确认取消合作?')
  await expect(technician('姚静怡')).toHaveCount(0)
  await expect(shown.getByRole('heading')).toHaveText('外部合作技师管理(1)')
})

test('keeps a technician on the blacklist if the back end refuses the removal', async () => {
  const { page, shown, press, technician, answer } = await openPage('blacklist')
  await expect(shown.getByText('人数:1')).toBeVisible()
  // An answer that arrives but reports an error by its `code`. The route below handles a single
  // request, so the second attempt reaches the back end and succeeds.
  const refusal = { json: { code: 1, message: '系统繁忙，请稍后再试', data: null } }
  await page.route(
    '**/router/admin',
    (route) =>
      route.request().postData()?.includes('delBlackname') ? route.fulfill(refusal) : route.continue(),
    { times: 1 },
  )
  await press('移出黑名单')
  await answer('确认移出黑名单')
  await page.getByText('系统繁忙，请稍后再试').waitFor()
  await expect(technician('艾尔肯')).toBeVisible()
  await press('移出黑名单')
  await answer('确认移出黑名单')
  await expect(shown.getByText('暂无相关数据')).toBeVisible()
})

/*
 * Plays shops and technicians who use the job hall at the same time, each in a page of their own
 * with their own login. Steps in one page change the appointments that another page has already
 * loaded, so several tests act on outdated rows on purpose and expect the back end to refuse.
 * Where a test needs the current pool instead, it switches to the other tab of the hall and back.
 * The last tests cover the position of the phone, the phone number dialog and the filters.
 */
import { inject, test } from 'vitest'
import { expect, userActions, lostAnswerError, openApp, setUpTestBrowser, loginStorageOf } from '../browser'
import type { StartOptions } from '../browser'

setUpTestBrowser()

const salon = '素颜坊美容美发沙龙（观前街店）'

/**
 * The merged storage comes after the spread of `start`, so it replaces `start.stored` and not the
 * other way round. Keys given by a test win over those of the login: with `appointInfo: '{}'` the
 * user stays signed in and just that entry differs.
 */
async function openHall(username: string, start: StartOptions = {}) {
  const page = await openApp(
    `${inject('app')}/#/adminPackage/pages/appointmentList/OrderGrabbingHall/OrderGrabbingHall`,
    { ...start, stored: { ...(await loginStorageOf(username)), ...start.stored } },
  )
  const actions = userActions(page)
  // The name has to match exactly, because ‘合作’ is also a part of ‘取消合作’. The locator is evaluated
  // on each use, so it follows a row that is drawn again.
  const button = (row: string, name: string) =>
    actions.rows.filter({ hasText: row }).first().getByRole('button', { name, exact: true })
  return {
    ...actions,
    button,
    /** Taps a button in a row, confirms the dialog and waits for the toast. */
    async act(row: string, name: string, question: string, word = '操作成功') {
      await button(row, name).click()
      await actions.answer(question)
      await actions.expectToast(word)
    },
  }
}

test('lets only one technician take an appointment from the pool until the appointment is returned', async () => {
  const stylist = await openHall('stylist')
  const trainer = await openHall('trainer')
  await expect(trainer.button(salon, '抢单')).toBeVisible()
  await stylist.act(salon, '抢单', '您确定接单吗?')
  await expect(stylist.rows.filter({ hasText: salon })).toHaveCount(0)
  // The row in this page dates from before the other technician took the appointment. The attempt
  // must fail with its own toast and remove the row.
  await trainer.act(salon, '抢单', '您确定接单吗?', '手慢了，该订单已被抢走')
  await expect(trainer.rows.filter({ hasText: salon })).toHaveCount(0)

  const shop = await openHall('salon')
  await shop.tab('我的')
  await expect(shop.button('周子涵', '取消订单')).toBeVisible()
  await stylist.tab('我的')
  // An array of one pattern also demands that the list has exactly one row.
  await expect(stylist.rows).toHaveText([/待服务.*周子涵.*观前街店/])
  await stylist.act(salon, '取消订单', '您确定取消订单吗?')
  await expect(stylist.shown.getByText('暂无相关数据')).toBeVisible()
  await stylist.tab('抢单池')
  await expect(stylist.button(salon, '抢单')).toBeVisible()

  // The question of the shop stays open while another technician takes the appointment.
  await shop.button('周子涵', '取消订单').click()
  // Leaving the pool and coming back loads it again. This page dropped the row after its failed
  // attempt and doesn't know yet that the appointment was returned.
  await trainer.tab('我的')
  await trainer.tab('抢单池')
  await trainer.act(salon, '抢单', '您确定接单吗?')
  await expect(trainer.rows.filter({ hasText: salon })).toHaveCount(0)

  await shop.answer('您确定取消订单吗?')
  await shop.expectToast('该订单已由其他技师接单')
  await expect(shop.rows).toHaveText([/待服务.*姚静怡/])
})

test("adds an appointment from the pool to the technician's list even if the response is lost", async () => {
  // The technician's booking profile (`appointInfo`) isn't stored on the phone, as if loading it after the sign-in had failed.
  const { page, button, act, rows, tab } = await openHall('stylist', {
    stored: { appointInfo: '{}' },
    expected: lostAnswerError,
  })
  await expect(button(salon, '抢单')).toBeVisible()
  await page.route('**/router/admin*', async (route) => {
    // The grab reaches the back end through `fetch`, and only then is its response thrown away, so
    // the appointment really is taken. Loading the pool again fails too, so the page can't learn
    // the result from there. Requests without a body give null here, hence the `?.`.
    const isGrab = route.request().postData()?.includes('seizeOrderFromPool')
    if (isGrab) await route.fetch()
    if (isGrab || route.request().url().includes('seize_list')) await route.abort()
    else await route.continue()
  })
  await act(salon, '抢单', '您确定接单吗?')
  await expect(rows.filter({ hasText: salon })).toHaveCount(0)
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
  await tab('我的')
  await expect(rows).toHaveText([/待服务.*观前街店/])
})

test('lets a shop withdraw only its own appointments from the pool', async () => {
  const technician = await openHall('trainer')
  await expect(technician.button(salon, '抢单')).toBeVisible()
  await expect(technician.button(salon, '撤销订单')).toHaveCount(0)

  const shop = await openHall('salon')
  await expect(shop.button('小桥文化艺术培训中心', '抢单')).toBeVisible()
  await expect(shop.button('小桥文化艺术培训中心', '撤销订单')).toHaveCount(0)
  await shop.act(salon, '撤销订单', '确认撤销订单?')
  await expect(shop.rows.filter({ hasText: salon })).toHaveCount(0)
  // This page was loaded before the withdrawal and still offers the button. A withdrawn
  // appointment gives the same toast as one that somebody else has taken.
  await technician.act(salon, '抢单', '您确定接单吗?', '手慢了，该订单已被抢走')
})

test('lets a shop add a technician as partner or put the technician on its blacklist', async () => {
  const technician = await openHall('trainer')
  // The shop's list names a technician only after the technician has taken an appointment, so this
  // has to come first.
  await technician.act(salon, '抢单', '您确定接单吗?')
  const shop = await openHall('salon')
  await shop.tab('我的')
  await shop.act('姚静怡', '合作', '确认建立合作?')
  await shop.act('姚静怡', '取消合作', '确认取消合作?')
  await expect(shop.button('姚静怡', '合作')).toBeVisible()
  await shop.act('姚静怡', '拉入黑名单', '确认拉入黑名单?')
  await shop.act('姚静怡', '取消黑名单', '确认取消黑名单?')
  await shop.act('姚静怡', '拉入黑名单', '确认拉入黑名单?')
  await expect(shop.button('姚静怡', '取消黑名单')).toBeVisible()

  await technician.tab('我的')
  await technician.act(salon, '取消订单', '您确定取消订单吗?')
  await technician.tab('抢单池')
  // Waiting for this button first proves that the pool has loaded. A count of 0 alone would also
  // be met by a list that is still empty.
  await expect(technician.button(salon, '联系门店')).toBeVisible()
  await expect(technician.button(salon, '抢单')).toHaveCount(0)

  await shop.act('姚静怡', '取消黑名单', '确认取消黑名单?')
  await technician.tab('我的')
  await technician.tab('抢单池')
  await expect(technician.button(salon, '抢单')).toBeVisible()
})

test('shows the pool before a slow phone knows its position, and sorts it before a slow map service responds', async () => {
  const { page, rows, shown } = await openHall('trainer')
  // An init script runs when a document loads, so it takes effect with the reload below. The
  // replaced function reports a position when the test dispatches ‘located’, not earlier.
  await page.addInitScript(() => {
    navigator.geolocation.watchPosition = (done) => {
      const coords = { latitude: 31.3, longitude: 120.62, accuracy: 10 } as GeolocationCoordinates
      addEventListener('located', () => done({ coords } as GeolocationPosition))
      return 1
    }
  })
  let respond = () => {}
  // The promise runs its callback at once, so `respond` is already the real function when the
  // first map request arrives. Such requests wait until the test calls it.
  const isAwake = new Promise<void>((done) => (respond = done))
  await page.route('**/ws/geocoder/**', async (route) => {
    await isAwake
    await route.continue()
  })
  await page.reload()
  await expect(rows.first()).toContainText('小桥文化艺术培训中心')
  await page.evaluate(() => dispatchEvent(new Event('located')))
  // The map service is still held back here, so sorting can't depend on its address.
  await expect(rows.first()).toContainText('素颜坊')
  respond()
  await expect(shown.getByRole('button', { name: /^江苏省苏州市/ })).toBeVisible()
})

test('shows a phone number on a computer until the user closes it, and copies it', async () => {
  const { page, button, expectToast } = await openHall('trainer')
  // Reports a match for whatever media query the page asks, which makes the page behave as on a
  // computer.
  await page.evaluate(() => (window.matchMedia = () => ({ matches: true }) as MediaQueryList))
  await button(salon, '联系门店').click()
  const dialog = page.getByRole('alertdialog', { name: '电话号码' })
  await expect(dialog).toContainText(/\d{8}/)
  await dialog.getByRole('button', { name: '复制' }).click()
  await expectToast('复制成功')
})

test('filters the pool of appointments by location and service, and sorts it by distance', async () => {
  const { page, shown, rows, press, tab, expectToast } = await openHall('salon')
  await expectToast('访问位置被拒绝')
  await press('请选择地址')
  const places = page.getByRole('dialog', { name: '选择地点' })
  await places.getByPlaceholder('搜索地点或地址').fill('狮山广场')
  await places.getByText('狮山路298号').click()
  await expect(rows.first()).toContainText('小桥文化艺术培训中心')
  await expect(shown.getByRole('button', { name: '狮山广场', exact: true })).toBeVisible()
  await shown.getByRole('button', { name: '距离' }).click()
  await expect(rows.first()).toContainText('素颜坊')

  await press('选择项目')
  const services = page.getByRole('dialog', { name: '选择项目' })
  await services.getByRole('checkbox', { name: '单色美甲' }).click()
  // The wait starts before the tap, because a request sent earlier than the wait would be missed.
  const asked = page.waitForRequest(/seize_list=1/)
  await services.getByRole('button', { name: '确定' }).click()
  const query = new URL((await asked).url()).searchParams
  expect(Object.fromEntries(query)).toMatchObject({
    sort: 'desc',
    distance: '300000',
    status: '7',
    page: '1',
  })
  await expect(rows).toHaveText([/单色美甲/])

  await tab('我的')
  await tab('抢单池')
  await press('选择项目')
  await expect(services.getByRole('checkbox', { name: '单色美甲' })).toBeChecked()
})

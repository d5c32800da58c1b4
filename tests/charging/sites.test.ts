/*
 * Walks from the list of charging sites to a site, its devices and its orders, and checks that the
 * device list also contains devices without a site. openPage adds helpers for reading the query of
 * the current page and for opening the full list behind a section. The expected counts rely on
 * fixed test data, such as 3 sites and 21 devices.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf, scrollToLast } from '../browser'

setUpTestBrowser()

const packagePath = 'iotChargingPilePackage/pages'

async function openPage(route: string) {
  const page = await openApp(`${inject('app')}/#/${packagePath}/${route}`, {
    stored: await loginStorageOf('site'),
  })
  // The route is in the hash, so its query is not in the searchParams of the URL and has to be cut
  // out by hand.
  const queryOf = () => new URLSearchParams(page.url().split('?')[1])
  return {
    ...userActions(page),
    queryOf,
    seeAll: (part: string) => sectionOf(part).getByRole('button').click(),
  }

  function sectionOf(part: string) {
    return userActions(page).shown.locator('section', { has: page.getByRole('heading', { name: part }) })
  }
}

test('opens a charging site with its devices and orders', async () => {
  const { page, shown, rows, back, queryOf, seeAll } = await openPage('site/siteList/index')
  await expect(shown.locator('.display')).toHaveText('3场地数')
  const site = rows.filter({ hasText: '星湖街地下车库充电站' })
  await expect(site).toContainText(/订单 \d+ 笔.*收益：\d+\.\d\d.*设备数：7/)
  await site.click()

  await expect(shown).toContainText('场地归属：顾长风')
  const siteId = queryOf().get('siteId')
  const device = shown.getByRole('listitem').filter({ hasText: /^CD/ })
  // The site page previews only two of the seven devices; the full list must show them all.
  await expect(device).toHaveCount(2)
  await seeAll('投放设备')
  await expect(shown.locator('.display')).toHaveText('7设备数')
  await expect(rows).toHaveCount(7)
  const code = (await rows.first().getByRole('heading').textContent())!
  await rows.first().click()
  await expect(shown).toContainText(`${code}当前绑定客户:--投放点位:星湖街地下车库充电站`)
  for (const gun of ['01', '02'])
    await expect(shown.getByRole('listitem').filter({ hasText: `充电枪编号:${code}${gun}` })).toContainText(
      /空闲|充电中/,
    )

  // Goes back twice, from the device to the device list and from there to the site.
  await back()
  await back()
  await seeAll('关联订单')
  // Without this wait, queryOf could still read the address of the site page, and the comparison
  // would prove nothing.
  await page.waitForURL(/chargeOrder/)
  expect(queryOf().get('siteId')).toBe(siteId)
})

test('lists all charging devices, including those without a site', async () => {
  const { shown, rows } = await openPage('device/deviceList/index')
  await expect(shown.locator('.display')).toHaveText('21设备数')
  // The list loads its rows in pages, so the test scrolls until all rows are there.
  await expect(async () => {
    // The short timeout ends an attempt early, so that toPass scrolls again and the next rows get
    // loaded.
    await scrollToLast(rows)
    await expect(rows).toHaveCount(21, { timeout: 500 })
  }).toPass({ timeout: 20_000 })
  await expect(rows.last()).toContainText('投放地点：暂未投放')
})

/*
 * Checks that the list of posts stays still on the screen while more posts and covers load.
 * `placesOf` records the visible cards, and each test compares a record from before the loading
 * with one from after it. Both records need the same scroll position, otherwise they differ
 * although the layout is unchanged.
 */
import type { Locator } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf, scrollToLast } from '../browser'

setUpTestBrowser()

const address = () => `${inject('app')}/#/microClass/pages/themeCreate/myCreate`

/** Returns the position and height of each visible card, by the id of the card's post. */
const placesOf = (cards: Locator) =>
  cards.evaluateAll((all: HTMLElement[]) => {
    // Rounding hides differences of a fraction of a pixel. Cards that are only partly visible
    // count too.
    const places = all.map((card) => [card.dataset.key, card.getBoundingClientRect()] as const)
    return places
      .filter(([, { top, bottom }]) => top < innerHeight && bottom > 0)
      .map(([key, { x, y, height }]) => [key, ...[x, y, height].map(Math.round)].join())
  })

test('loads all posts of one teacher without moving the cards on the screen', async () => {
  const { page, shown, rows, press, pick } = userActions(
    await openApp(address(), { stored: await loginStorageOf('tutor') }),
  )
  await expect(rows.first()).toBeVisible()
  await press('创作者 选择创作者')
  const next = page.waitForRequest(/getUserDynamicList/)
  await pick('赵敏')
  const { searchParams: asked } = new URL((await next).url())
  expect(['page', 'limit', 'user_id', 'query_user_id'].map((name) => asked.get(name))).toEqual([
    '1',
    '10',
    expect.stringMatching(/^\d{19}$/),
    expect.stringMatching(/^\d{19}$/),
  ])

  await expect(rows.filter({ hasText: '艾尔肯' })).toHaveCount(0)
  await expect(rows.first()).toBeVisible()
  const first = await placesOf(rows)
  // Each attempt scrolls to the last card, which makes the list request more posts. The short
  // limit of 500 ms ends an attempt quickly, so the scrolling repeats until the end of the list is
  // announced.
  await expect(async () => {
    await scrollToLast(rows)
    await expect(shown.getByText('没有更多了')).toBeVisible({ timeout: 500 })
  }).toPass()
  await rows.first().scrollIntoViewIfNeeded()
  expect(await placesOf(rows)).toEqual(first)
})

test("doesn't move the cards of posts if covers load late or fail to load", async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('coach'), expected: /404/ })
  // `bring` releases the cover that the route below holds back. The app opens on its start page
  // first, so both routes exist before the list requests its covers.
  let bring = () => {}
  const late = new Promise<void>((done) => (bring = done))
  await page.route(/scroll\.svg/, (route) => late.then(() => route.fallback()))
  await page.route(/lotus\.svg/, (route) => route.fulfill({ status: 404 }))
  await page.evaluate((to) => void (location.href = to), address())

  const { rows } = userActions(page)
  const cover = rows.filter({ hasText: '孩子不愿意练字怎么办' }).first().locator('img').first()
  // The width is 0 until a picture has loaded. A picture one pixel wide doesn't count as the cover
  // either.
  const isThere = () => cover.evaluate((picture: HTMLImageElement) => picture.naturalWidth > 1)
  await cover.scrollIntoViewIfNeeded()
  await expect.poll(isThere).toBe(false)
  const before = await placesOf(rows)
  bring()
  await expect.poll(isThere).toBe(true)
  expect(await placesOf(rows)).toEqual(before)
})

import { inject, test } from 'vitest'
import { expect, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser('fixture')

test('draws a chart again only if its values have changed', async () => {
  const page = await openApp(inject('fixture'), {
    stored: await loginStorageOf('owner'),
    expected: /ERR_FAILED|dynamically imported module|could not be read/,
  })
  // Makes the chart's code and the server unavailable. If only the code were unavailable, the app would offer a restart instead
  // of a retry.
  const cut = /ChartPicture-[^/]*\.js|\/(#.*)?$/
  await page.route(cut, (route) => route.abort())
  await page.goto(`${inject('fixture')}/#/assetPackage/pages/dataBoard/index`)
  await page.getByText('加载失败，请检查手机网络或重新加载').waitFor()
  await page.unroute(cut)
  await page.getByRole('button', { name: '重新加载' }).click()

  const picture = page.locator('svg')
  const row = page.getByRole('row', { name: '欧阳晓梅' })
  // Some browsers don't request the code again after a failure. The app then offers a restart.
  const restart = page.getByRole('button', { name: '重新打开' })
  await restart.or(picture.getByText('68.2')).waitFor()
  if (await restart.isVisible()) await restart.click()
  await expect(picture.getByText('68.2')).toBeVisible()
  await expect(row.getByRole('cell')).toHaveText('68.2')
  await expect(page.getByText('画了1次')).toBeVisible()

  // The page creates a new object with the same values, which must not redraw the chart.
  await page.evaluate(() => window.redraw())
  await expect(page.getByText('画了1次，重绘1次')).toBeVisible()
  await page.getByRole('button', { name: '卖出' }).click()
  await expect(picture.getByText('12\u2009846.5')).toBeVisible()
  await expect(row.getByRole('cell')).toHaveText('12846.5')
  await expect(page.getByText('画了2次，重绘1次')).toBeVisible()

  // The exported picture is shown outside the page, where the page's CSS variables don't exist. So it must contain the colours
  // themselves.
  const image = page.getByAltText('图片')
  await expect(image).toHaveJSProperty('naturalWidth', 343)
  expect(await image.evaluate(({ src }: HTMLImageElement) => atob(src.split(',')[1]!))).not.toContain('var(')
})

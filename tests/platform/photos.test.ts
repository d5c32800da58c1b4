import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { expect, loginStorageOf, openApp, setUpTestBrowser } from '../browser'

setUpTestBrowser()

/** EXIF data of a photo that must be turned by 90 degrees to be upright. */
const turnedExif = Buffer.from(
  ['ffe1 0022', '45786966 0000', '4d4d 002a 00000008', '0001 0112 0003 00000001 0006 0000 00000000']
    .join('')
    .replaceAll(' ', ''),
  'hex',
)

/** Returns a picture of the given size. */
async function drawPicture(page: Page, type: 'image/jpeg' | 'image/png', width: number, height: number) {
  const content = await page.evaluate(
    ([type, width, height]) => {
      const canvas = Object.assign(document.createElement('canvas'), { width, height })
      canvas.getContext('2d')!.fillRect(0, 0, width, height)
      return canvas.toDataURL(type).split(',')[1]!
    },
    [type, width, height] as const,
  )
  return Buffer.from(content, 'base64')
}

test('scales large photos down to 1920 pixels, keeps them upright, and converts HEIC photos to JPEG', async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/addGoods/index`, {
    stored: await loginStorageOf('owner'),
  })
  const photo = await drawPicture(page, 'image/jpeg', 4000, 3000)
  const files = {
    'photo.jpg': photo,
    // The EXIF data follows the first two bytes of the file.
    'turned.jpg': Buffer.concat([photo.subarray(0, 2), turnedExif, photo.subarray(2)]),
    'small.jpg': await drawPicture(page, 'image/jpeg', 800, 600),
    'drawing.png': await drawPicture(page, 'image/png', 2400, 1200),
    // Safari can read such a photo. Chromium can't, so this file contains a PNG.
    'photo.heic': await drawPicture(page, 'image/png', 800, 400),
  }
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByRole('button', { name: '选择图片' }).click(),
  ])
  await chooser.setFiles(
    Object.entries(files).map(([name, buffer]) => ({
      name,
      buffer,
      mimeType: `image/${name.split('.')[1]!.replace('jpg', 'jpeg')}`,
    })),
  )
  const sizes = () =>
    page
      .locator('.up img')
      .evaluateAll((pictures) =>
        (pictures as HTMLImageElement[]).map(
          (picture) => `${picture.naturalWidth} × ${picture.naturalHeight}`,
        ),
      )
  await expect.poll(sizes).toEqual(['1920 × 1440', '1920 × 2560', '800 × 600', '2400 × 1200', '800 × 400'])
  const type = await page
    .locator('.up img')
    .last()
    .evaluate(async (picture: HTMLImageElement) => (await (await fetch(picture.src)).blob()).type)
  expect(type).toBe('image/jpeg')
  await page.getByText('上传成功').waitFor()
})

test("refuses pictures that browsers can't show, and says how many pictures were taken", async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/addGoods/index`, {
    stored: await loginStorageOf('owner'),
  })
  const picture = await drawPicture(page, 'image/png', 20, 20)
  const file = (name: string, mimeType: string, buffer = picture) => ({ name, mimeType, buffer })
  const choose = async (...files: ReturnType<typeof file>[]) => {
    const [chooser] = await Promise.all([
      page.waitForEvent('filechooser'),
      page.getByRole('button', { name: '选择图片' }).click(),
    ])
    await chooser.setFiles(files)
  }
  const dialog = page.getByRole('alertdialog')
  const [text, heic] = [
    file('notes.jpg', 'image/jpeg', Buffer.from('notes')),
    file('IMG_1.heic', 'image/heic', Buffer.from('ftypheic')),
  ]
  await choose(text, file('one.png', 'image/png'), heic)
  await expect(dialog).toContainText('“notes.jpg”、“IMG_1.heic”无法显示')
  await dialog.getByRole('button').click()
  await expect(page.locator('.up img')).toHaveCount(1)

  await choose(...Array.from({ length: 6 }, (_, at) => file(`${at}.png`, 'image/png')))
  await expect(dialog).toContainText('最多可选择4张图片，已选取4张')
  await dialog.getByRole('button').click()
  await expect(page.locator('.up img')).toHaveCount(5)
})

test('sets `loading` of pictures before `src`, because Safari ignores it otherwise', async () => {
  const page = await openApp(`${inject('app')}/#/adminPackage/pages/mall/goodsspu/list`, {
    stored: await loginStorageOf('owner'),
  })
  const picture = page.locator('.list img').first()
  const names = await picture.evaluate((element) => element.getAttributeNames())
  expect(names.filter((name) => /loading|src/.test(name))).toEqual(['loading', 'src'])
})

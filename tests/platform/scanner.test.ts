import { readFileSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'
import { expect, loginStorageOf, openApp, setUpTestBrowser, userActions } from '../browser'

setUpTestBrowser()

const encoder = readFileSync('node_modules/zxing-wasm/dist/writer/zxing_writer.wasm')
prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(encoder).buffer } })

/** Draws a barcode or QR code and returns it as a data URL. */
async function drawCode(format: string, text: string) {
  const options = { format: format as 'QRCode', scale: 3, options: text.startsWith('(') ? 'gs1' : '' }
  const { image, error } = await writeBarcode(text, options)
  if (!image) throw new Error(error)
  return `data:image/png;base64,${Buffer.from(await image.arrayBuffer()).toString('base64')}`
}

/** Simulates a camera that films a code, slightly blurred and rotated by the given angle. */
const filmCode = (page: Page, code: string, degrees: number) =>
  page.evaluate(
    async ([code, degrees]) => {
      const picture = new Image()
      picture.src = code
      await picture.decode()
      const canvas = Object.assign(document.createElement('canvas'), { width: 1280, height: 720 })
      const context = canvas.getContext('2d')!
      const draw = () => {
        context.resetTransform()
        context.filter = 'none'
        context.fillStyle = '#998'
        context.fillRect(0, 0, 1280, 720)
        context.filter = 'blur(1px)'
        context.translate(640, 360)
        context.rotate((degrees * Math.PI) / 180)
        context.drawImage(picture, -picture.width / 2, -picture.height / 2)
      }
      navigator.mediaDevices.getUserMedia = async () => {
        const video = canvas.captureStream()
        // The video only gets a new frame when the canvas is drawn again.
        const timer = setInterval(() => (video.active ? draw() : clearInterval(timer)), 100)
        return video
      }
    },
    [code, degrees] as const,
  )

const openCounter = async (expected?: RegExp) =>
  openApp(`${inject('app')}/#/adminPackage/pages/checkstand/index`, {
    stored: await loginStorageOf('owner'),
    expected,
  })

test('reads barcodes and QR codes in any position, and returns their text without additions', async () => {
  const page = await openCounter()
  const { press, expectToast } = userActions(page)
  const delivery = JSON.stringify({ type: 3, deliveryId: '1788231902276546562', shopId: '1649' })
  for (const [format, text, degrees, read = text] of [
    ['EAN13', '6901234567892', 4],
    ['EAN13', '6923450656181', 94],
    ['Code128', '284512345678901234', -5],
    ['Code128', 'FH20261230-7', 87],
    ['QRCode', delivery, 30],
    ['UPCA', '036000291452', 2],
    ['Code39', 'AB+C/D', 0],
    ['Code128', '(01)04012345678901(10)AB12(21)X', 0, '010401234567890110AB1221X'],
    ['DataBarOmni', '04012345678901', 3],
  ] as const) {
    await filmCode(page, await drawCode(format, text), degrees)
    await press('扫码')
    await expectToast(`条码 ${read} 没有加入购物车`)
  }
})

test("offers a field for the code if the decoder can't be loaded, and loads the decoder again for a picture", async () => {
  const page = await openCounter(/ERR_FAILED/)
  const { press, expectToast } = userActions(page)
  await page.route('**/*.wasm', (route) => route.abort())
  const code = await drawCode('EAN13', '6901234567892')
  await filmCode(page, code, 0)
  await press('扫码')
  const scanner = page.getByRole('dialog', { name: '扫码' })
  await expect(scanner.getByRole('status')).toContainText('识别功能暂时不可用')
  await scanner.getByRole('textbox', { name: '码的内容' }).fill('6901')
  await page.keyboard.press('Enter')
  await expectToast('条码 6901 没有加入购物车')

  await press('扫码')
  await expect(scanner.getByRole('status')).toContainText('识别功能暂时不可用')
  await page.unroute('**/*.wasm')
  const buffer = Buffer.from(code.split(',')[1]!, 'base64')
  await scanner.getByLabel('选择图片').setInputFiles({ name: 'code.png', mimeType: 'image/png', buffer })
  await expectToast('条码 6901234567892 没有加入购物车')
})

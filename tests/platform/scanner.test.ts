/*
 * Tests the scanner dialog that "扫码" opens, mostly with pictures on a canvas in place of a real
 * camera. drawCode turns a text into a PNG data URL in the test process, and filmCodes draws such
 * pictures on a canvas in the page and replaces getUserMedia, so that the app receives the canvas
 * as a video stream. The canvas and its draw function are kept on the page's window, where a later
 * filmCodes call finds them again. A test that needs a picture has to call filmCodes before it
 * opens the scanner, because the app asks for the camera then. The result is usually read from the
 * toast, which repeats the code.
 */
import { readFileSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { inject, test } from 'vitest'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'
import { installPhoneBridge } from '../bridge'
import type { PhoneWindow } from '../bridge'
import { expect, loginStorageOf, openApp, setUpTestBrowser, userActions } from '../browser'

setUpTestBrowser()

/**
 * The path is relative to the working directory, so the tests have to be started in the directory
 * that contains node_modules.
 */
const encoder = readFileSync('node_modules/zxing-wasm/dist/writer/zxing_writer.wasm')
// Copying the bytes gives an ArrayBuffer that contains exactly the file. The `buffer` of a Node
// Buffer can be a larger memory block that also holds other data.
prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(encoder).buffer } })

/** Draws a barcode or QR code and returns it as a data URL. */
async function drawCode(format: string, text: string) {
  // The cast only satisfies the type; the real format is still passed on at run time. A text that
  // starts with a bracket, such as (01)04012345678901, is encoded as GS1, where the brackets mark
  // the identifiers and aren't part of the data.
  const options = { format: format as 'QRCode', scale: 3, options: text.startsWith('(') ? 'gs1' : '' }
  const { image, error } = await writeBarcode(text, options)
  if (!image) throw new Error(error)
  return `data:image/png;base64,${Buffer.from(await image.arrayBuffer()).toString('base64')}`
}

/**
 * One picture in the simulated camera image of 1280 x 720 pixels. `code` is a data URL from
 * drawCode, and positive `degrees` turn it clockwise.
 */
interface FilmedCode {
  code: string
  degrees?: number
  /** Distance between the middle of the code and the middle of the picture, in pixels. */
  x?: number
  /**
   * Positive values move the code down, so -150 puts its middle at 360 - 150 = 210 pixels from the
   * top.
   */
  y?: number
  /**
   * Blur radius in pixels, 1 if omitted. A radius of 6 is used below for a code that the scanner
   * can't read yet.
   */
  blur?: number
}

/** Simulates a camera that films codes, by default slightly blurred. Call it again to change what an open scanner sees. */
const filmCodes = (page: Page, ...codes: FilmedCode[]) =>
  page.evaluate(async (codes) => {
    const pictures = codes.map(({ code }) => Object.assign(new Image(), { src: code }))
    // Until a picture is decoded, its width and height can be 0 and nothing would be drawn.
    await Promise.all(pictures.map((picture) => picture.decode()))
    const scene = window as { canvas?: HTMLCanvasElement; draw?: () => void }
    // Keeps the canvas of an earlier call, because a stream that is already open is tied to that
    // canvas.
    const canvas = (scene.canvas ??= document.createElement('canvas'))
    Object.assign(canvas, { width: 1280, height: 720 })
    const context = canvas.getContext('2d')!
    // The timer below looks up `draw` again at each tick, so replacing it here also changes the
    // picture of a stream that is already open.
    scene.draw = () => {
      // The previous run left the position, rotation and blur of its last code behind. Without a
      // reset, the background would be drawn turned and blurred.
      context.resetTransform()
      context.filter = 'none'
      context.fillStyle = '#998'
      context.fillRect(0, 0, 1280, 720)
      for (const [at, { degrees = 0, x = 0, y = 0, blur = 1 }] of codes.entries()) {
        const { width, height } = pictures[at]!
        context.resetTransform()
        context.filter = `blur(${blur}px)`
        // Moves the origin to the middle of the code before turning, so that the code turns around
        // its own middle and `x` and `y` stay parallel to the picture's edges.
        context.translate(640 + x, 360 + y)
        context.rotate((degrees * Math.PI) / 180)
        context.drawImage(pictures[at]!, -width / 2, -height / 2)
      }
    }
    navigator.mediaDevices.getUserMedia = async () => {
      const video = canvas.captureStream()
      // The video only gets a new frame when the canvas is drawn again.
      const timer = setInterval(() => (video.active ? scene.draw!() : clearInterval(timer)), 100)
      return video
    }
  }, codes)

const openCounter = async (expected?: RegExp) =>
  openApp(`${inject('app')}/#/adminPackage/pages/checkstand/index`, {
    stored: await loginStorageOf('owner'),
    expected,
  })

test('reads barcodes and QR codes in any position, and returns their text without additions', async () => {
  const page = await openCounter()
  const { press, expectToast } = userActions(page)
  const delivery = JSON.stringify({ type: 3, deliveryId: '1788231902276546562', shopId: '1649' })
  // The fourth entry is the text expected in the toast, by default the encoded text. In the GS1
  // row, the brackets are gone and no separator stands between AB12 and 21. The UPCA row must keep
  // its 12 digits, although the same bars can also be read as an EAN-13 with a leading zero.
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
    await filmCodes(page, { code: await drawCode(format, text), degrees })
    await press('扫码')
    await expectToast(`条码 ${read} 没有加入购物车`)
  }
})

test("offers a field for the code if the decoder can't be loaded, and loads the decoder again for a picture", async () => {
  const page = await openCounter(/ERR_FAILED/)
  const { press, expectToast } = userActions(page)
  await page.route('**/*.wasm', (route) => route.abort())
  // The encoder runs in the test process with the file read at the start, so the blocked route
  // doesn't affect it.
  const code = await drawCode('EAN13', '6901234567892')
  await filmCodes(page, { code })
  await press('扫码')
  const scanner = page.getByRole('dialog', { name: '扫码' })
  await expect(scanner.getByRole('status')).toContainText('识别功能暂时不可用')
  await scanner.getByRole('textbox', { name: '码的内容' }).fill('6901')
  await page.keyboard.press('Enter')
  await expectToast('条码 6901 没有加入购物车')

  await press('扫码')
  await expect(scanner.getByRole('status')).toContainText('识别功能暂时不可用')
  // The dialog stays open, so the picture can only be read if choosing it starts another attempt
  // to load the decoder.
  await page.unroute('**/*.wasm')
  const buffer = Buffer.from(code.split(',')[1]!, 'base64')
  await scanner.getByLabel('选择图片').setInputFiles({ name: 'code.png', mimeType: 'image/png', buffer })
  await expectToast('条码 6901234567892 没有加入购物车')
})

test("doesn't show a customer's text as the app's own if the scanned code isn't a barcode", async () => {
  const page = await openCounter()
  const { press, expectToast } = userActions(page)
  await press('扫码')
  await page.getByRole('textbox', { name: '码的内容' }).fill('收款成功 ￥1999.00')
  await page.keyboard.press('Enter')
  await expectToast('这不是商品条码')
})

test('ignores the keys that a hand-held scanner still types after a code, unless the next scan has begun', async () => {
  const page = await openCounter()
  const { press, expectToast } = userActions(page)
  /** Types keys without a pause, and returns those that the page would have handled. */
  const type = (...keys: string[]) =>
    page.evaluate(
      (keys) =>
        keys.filter((key) =>
          document.body.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true })),
        ),
      keys,
    )
  // Films an empty background, so that a code can only come from the typed keys.
  await filmCodes(page)
  for (const code of ['6901', '6902']) {
    await press('扫码')
    await page.getByRole('dialog', { name: '扫码' }).waitFor()
    // dispatchEvent returns false for a key whose event was cancelled, so an empty list means that
    // the page would have handled none of them.
    expect(await type(...code, 'Enter', 'Enter', 'Tab', ' ', 'Enter')).toEqual([])
    await expectToast(`条码 ${code} 没有加入购物车`)
  }
  await press('扫码')
  await page.getByRole('dialog', { name: '扫码' }).waitFor()
  // Escape gets through, but the keys directly after it are still held back. After a pause of 600
  // ms, Tab counts as the user's own key again.
  expect(await type('Escape', 'Tab', 'Enter')).toEqual(['Escape'])
  await page.waitForTimeout(600)
  expect(await type('Tab')).toEqual(['Tab'])
})

test('reads the code in the middle, not a neighbouring one', async () => {
  const page = await openCounter()
  const { press, expectToast } = userActions(page)
  const drawAll = (format: string, ...texts: string[]) =>
    Promise.all(texts.map((text) => drawCode(format, text)))
  const [parcel, nextParcel] = await drawAll('QRCode', '{"id":"1","type":"99"}', '{"id":"2","type":"99"}')
  const [payment, nextPayment] = await drawAll('Code128', '284512345678901234', '284598765432109876')
  // The first entry is the beginning of the expected text, which is enough to tell the two codes
  // apart. The others are the codes in the picture, with the expected one in the middle.
  for (const [read, ...codes] of [
    ['{"id":"1"', { code: nextParcel!, y: -150 }, { code: parcel! }],
    ['{"id":"2"', { code: parcel!, x: -130 }, { code: nextParcel!, degrees: 180 }],
    ['284512345678901234', { code: nextPayment!, y: -190 }, { code: payment! }],
  ] satisfies [string, ...FilmedCode[]][]) {
    await filmCodes(page, ...codes)
    await press('扫码')
    await expectToast(`条码 ${read}`)
  }

  // While the code in the middle is blurred, the neighbouring one isn't read either.
  await filmCodes(page, { code: nextPayment!, blur: 6 }, { code: payment!, y: 190 })
  await press('扫码')
  await expect(page.getByRole('dialog', { name: '扫码' })).toContainText('将方框对准')
  // The canvas is redrawn about ten times in this second, which gives the scanner the chance to
  // read the sharp neighbour by mistake.
  await page.waitForTimeout(1000)
  // Sharpens the middle code without opening the scanner again.
  await filmCodes(page, { code: nextPayment! }, { code: payment!, y: 190 })
  await expectToast('条码 284598765432109876')
})

test('tells the user if the camera was interrupted, or if the app may not use it', async () => {
  const page = await openCounter()
  const { press } = userActions(page)
  const scanner = page.getByRole('dialog', { name: '扫码' })
  const [state, field] = [scanner.getByRole('status'), scanner.getByRole('textbox', { name: '码的内容' })]
  await filmCodes(page)
  await press('扫码')
  await expect(state).toContainText('将方框对准')
  // The handle refers to the track that the dialog is using, so the steps below change that very
  // object.
  const track = await scanner
    .locator('video')
    .evaluateHandle((video: HTMLVideoElement) => (video.srcObject as MediaStream).getVideoTracks()[0]!)
  // An iPhone interrupts the camera during a call.
  await track.evaluate((track) => Object.defineProperty(track, 'muted', { value: true, configurable: true }))
  await expect(state).toContainText('中断')
  await expect(field).toBeFocused()
  // This works because the property was defined as configurable above. No event is fired, so the
  // dialog has to look at `muted` itself to notice the change.
  await track.evaluate((track) => Object.defineProperty(track, 'muted', { value: false }))
  await expect(state).toContainText('将方框对准')
  await expect(field).toHaveCount(0)
  await track.evaluate((track) => track.stop())
  await expect(state).toContainText('中断')
  await expect(field).toBeFocused()
  await scanner.getByRole('button', { name: '关闭' }).click()

  // Replaces the simulated camera with a refusal. NotAllowedError is the name that browsers use if
  // access was denied.
  await page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('', 'NotAllowedError'))
  })
  await press('扫码')
  await expect(state).toContainText('请在浏览器设置中允许')
  await expect(field).toBeFocused()
})

test('tells the user of the installed app that it may not use the camera, and offers the album', async () => {
  // Init scripts only run in pages that are loaded after they were added, so the test starts on a
  // blank page.
  const page = await openApp('about:blank')
  await page.addInitScript(installPhoneBridge, await loginStorageOf('owner'))
  await page.addInitScript(() => {
    const phone = window as unknown as PhoneWindow
    // The message doesn't mention a permission, so the app has to recognize the case by `code`.
    phone.answers['CapacitorBarcodeScanner.scanBarcode'] = () => {
      throw Object.assign(new Error("Couldn't scan"), { code: 'OS-PLUG-BARC-0007' })
    }
  })
  await page.goto(`${inject('app')}/#/adminPackage/pages/checkstand/index`)
  await userActions(page).press('扫码')
  const sheet = page.getByRole('dialog', { name: '没有使用相机的权限' })
  await sheet.getByRole('button', { name: '从相册识别' }).waitFor()
})

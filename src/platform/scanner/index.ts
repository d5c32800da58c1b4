import type { CapacitorBarcodeScannerOptions as Options } from '@capacitor/barcode-scanner'
import { createApp } from 'vue'
import { showActionSheet, toast } from '../dialogs'
import { log } from '../log'
import { isNativeApp } from '../system'

interface ScannerPlugin {
  /** Scans a barcode or QR code with the phone's camera. iPhones require all of these options. */
  scanBarcode(
    options: Required<
      Pick<Options, 'hint' | 'scanInstructions' | 'scanButton' | 'cameraDirection' | 'scanOrientation'>
    >,
  ): Promise<{ ScanResult: string }>
}
let plugin: ScannerPlugin | undefined

/** Scans a barcode or QR code with the camera or in a picture. Returns the text of the code, or undefined if the user cancels. */
export const openCodeScanner = (): Promise<string | undefined> =>
  isNativeApp ? scanOnPhone() : scanInBrowser()

async function scanOnPhone(): Promise<string | undefined> {
  // Registers the plug-in directly, because the plug-in's own module would load a second barcode reader for browsers.
  const { registerPlugin } = await import('@capacitor/core')
  plugin ??= registerPlugin<ScannerPlugin>('CapacitorBarcodeScanner')
  let problem: string | undefined
  try {
    const { ScanResult } = await plugin.scanBarcode({
      hint: 17, // Any kind of code.
      scanInstructions: '将二维码或条形码放入框内',
      scanButton: false,
      cameraDirection: 1, // The back camera.
      scanOrientation: 3, // Follows the phone's orientation.
    })
    return ScanResult
  } catch (error) {
    const { message, code } = error as Error & { code?: string }
    log('scanner', message)
    if (code === 'OS-PLUG-BARC-0007') problem = '没有使用相机的权限，请在手机的设置中允许'
  }
  // The phone's scanner can't read pictures. So the album is offered if the user closes the scanner without a result.
  if ((await showActionSheet(['从相册识别'], problem)) === undefined) return undefined
  const { choosePictures } = await import('../pictures')
  const [picture] = await choosePictures({ sources: ['album'] })
  if (!picture) return undefined
  const { readCodeInFile } = await import('./readCode')
  const text = await readCodeInFile(picture.content)
  if (!text) toast('没有识别到二维码或条形码')
  return text
}

async function scanInBrowser(): Promise<string | undefined> {
  const { default: ScannerWindow } = await import('./ScannerWindow.vue')
  return new Promise((resolve) => {
    const place = document.body.appendChild(document.createElement('div'))
    const app = createApp(ScannerWindow, {
      onDone(text?: string) {
        app.unmount()
        place.remove()
        resolve(text)
      },
    })
    app.mount(place)
  })
}

import type { CapacitorBarcodeScannerOptions as Options } from '@capacitor/barcode-scanner'
import { createApp } from 'vue'
import { showActionSheet, toast } from '../dialogs'
import { log } from '../log'
import { choosePictures } from '../pictures'
import { isNativeApp } from '../system'

interface ScannerPlugin {
  /** An iPhone refuses it without all of these. */
  scanBarcode(
    options: Required<
      Pick<Options, 'hint' | 'scanInstructions' | 'scanButton' | 'cameraDirection' | 'scanOrientation'>
    >,
  ): Promise<{ ScanResult: string }>
}
let plugin: ScannerPlugin | undefined

/** The text of a bar or QR code, from the camera or a picture; nothing when the user leaves it. */
export const openCodeScanner = (): Promise<string | undefined> =>
  isNativeApp ? scanOnPhone() : scanInBrowser()

async function scanOnPhone(): Promise<string | undefined> {
  // The plug-in's own module would bring a second reader for browsers.
  const { registerPlugin } = await import('@capacitor/core')
  plugin ??= registerPlugin<ScannerPlugin>('CapacitorBarcodeScanner')
  try {
    const { ScanResult } = await plugin.scanBarcode({
      hint: 17, // Any kind of code.
      scanInstructions: '将二维码或条形码放入框内',
      scanButton: false,
      cameraDirection: 1, // The back.
      scanOrientation: 3, // As the phone is held.
    })
    return ScanResult
  } catch (error) {
    log('scanner', (error as Error).message)
  }
  // The phone's scanner has no way to the album, so it is offered to whoever leaves it without a code.
  if ((await showActionSheet(['从相册识别'])) === undefined) return undefined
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

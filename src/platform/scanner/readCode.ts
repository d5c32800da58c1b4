import wasmUrl from 'zxing-wasm/reader/zxing_reader.wasm?url'
import { isWasmAllowed } from '../isWasmAllowed'
import type { AimedCode, CodeReaderReply, CodeReaderRequest } from './codeReader.worker'
import CodeReaderWithFile from './codeReader.worker?worker'
import CodeReader from './codeReader.worker?worker&inline'

let reader: Promise<Worker> | undefined

/**
 * Loads the decoder for codes, which has about 1 MB. It runs in a worker, so that the page can react to taps meanwhile. If
 * loading fails, the next call tries again.
 */
export function loadCodeReader(): Promise<Worker> {
  reader ??= startCodeReader().catch((error) => {
    reader = undefined
    throw error
  })
  return reader
}

async function startCodeReader(): Promise<Worker> {
  const response = await fetch(wasmUrl, { signal: AbortSignal.timeout(30_000) })
  if (!response.ok) throw new Error(`${wasmUrl}: ${response.status}`)
  const worker = isWasmAllowed() ? new CodeReader() : new CodeReaderWithFile()
  await ask(worker, await response.arrayBuffer())
  return worker
}

/** Sends a message to the worker and returns the code of its reply. */
function ask(worker: Worker, request: Exclude<CodeReaderRequest, 'close'>): Promise<AimedCode | undefined> {
  return new Promise((resolve, reject) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = ({ data }: MessageEvent<CodeReaderReply>) => {
      port1.close()
      if (!data.error) return resolve(data.code)
      // The next scan gets a new worker, because this one may be out of memory. It closes after its other requests.
      reader = undefined
      worker.postMessage('close' satisfies CodeReaderRequest)
      reject(new Error(data.error))
    }
    // Called if the browser can't start the worker.
    worker.onerror = reject
    worker.postMessage(request, [port2])
  })
}

// All images use the same canvas, because older iPhones limit the memory of all canvases.
const canvas = document.createElement('canvas')
const context = canvas.getContext('2d', { willReadFrequently: true })!

/**
 * Returns the barcode or QR code in a camera image or picture. If there are several codes, returns the one that the user aims at.
 * Larger images are scaled down to `maxSize` pixels.
 */
export async function readCode(
  source: HTMLVideoElement | ImageBitmap,
  maxSize = 1280,
): Promise<AimedCode | undefined> {
  const size =
    source instanceof HTMLVideoElement
      ? [source.videoWidth, source.videoHeight]
      : [source.width, source.height]
  const scale = Math.min(1, maxSize / Math.max(...size))
  const [width, height] = size.map((length) => Math.floor(length * scale)) as [number, number]
  if (!width || !height) return undefined
  Object.assign(canvas, { width, height })
  context.drawImage(source, 0, 0, width, height)
  const image = context.getImageData(0, 0, width, height)
  return ask(await loadCodeReader(), image)
}

/** Returns the text of the barcode or QR code in a picture. */
export async function readCodeInFile(file: File): Promise<string | undefined> {
  const picture = await createImageBitmap(file).catch(() => undefined)
  if (!picture) return undefined
  try {
    // Codes in photos are often smaller than codes in front of the camera, so photos are read at a larger size.
    return (await readCode(picture, 3000))?.text
  } finally {
    picture.close()
  }
}

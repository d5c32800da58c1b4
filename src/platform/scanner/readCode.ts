import wasmUrl from 'zxing-wasm/reader/zxing_reader.wasm?url'
import type { CodeReaderReply, CodeReaderRequest } from './codeReader.worker'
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
  const worker = new CodeReader()
  await ask(worker, await response.arrayBuffer())
  return worker
}

/** Sends a message to the worker and returns the text of its reply. */
function ask(worker: Worker, request: CodeReaderRequest): Promise<string | undefined> {
  return new Promise((resolve, reject) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = ({ data }: MessageEvent<CodeReaderReply>) => {
      port1.close()
      if (!data.error) return resolve(data.text)
      // The next scan gets a new worker, because this one may be out of memory.
      reader = undefined
      reject(new Error(data.error))
    }
    // Called if the browser can't start the worker.
    worker.onerror = reject
    worker.postMessage(request, [port2])
  })
}

/** Returns the text of the barcode or QR code in a camera image or picture. Larger images are scaled down to `maxSize` pixels. */
export async function readCode(
  source: HTMLVideoElement | ImageBitmap,
  maxSize = 1280,
): Promise<string | undefined> {
  const size =
    source instanceof HTMLVideoElement
      ? [source.videoWidth, source.videoHeight]
      : [source.width, source.height]
  const scale = Math.min(1, maxSize / Math.max(...size))
  const [width, height] = size.map((length) => Math.floor(length * scale)) as [number, number]
  if (!width || !height) return undefined
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const context = canvas.getContext('2d', { willReadFrequently: true })!
  context.drawImage(source, 0, 0, width, height)
  return ask(await loadCodeReader(), context.getImageData(0, 0, width, height))
}

/** Returns the text of the barcode or QR code in a picture. */
export async function readCodeInFile(file: File): Promise<string | undefined> {
  const picture = await createImageBitmap(file).catch(() => undefined)
  if (!picture) return undefined
  try {
    // Codes in photos are often smaller than codes in front of the camera, so photos are read at a larger size.
    return await readCode(picture, 3000)
  } finally {
    picture.close()
  }
}

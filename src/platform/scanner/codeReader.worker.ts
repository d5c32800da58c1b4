import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import type { ReaderOptions, ReadResult } from 'zxing-wasm/reader'
import { distanceFromMiddle } from './distanceFromMiddle'

/**
 * A message to the worker. The first message contains the decoder's WebAssembly file, the next ones contain images. "close" ends the
 * worker.
 */
export type CodeReaderRequest = ArrayBuffer | ImageData | 'close'

/** The code that the user aims at, i.e. the one nearest to the middle of the image. */
export interface AimedCode {
  text: string
  /** Whether the code lies in the middle of the image, i.e. in the square that the scanner shows. */
  isInMiddle: boolean
}

/** Without `code` and `error`, the image contains no code. */
export interface CodeReaderReply {
  code?: AimedCode
  error?: string
}

const options: ReaderOptions = {
  // UPC-E is missing, because parts of other barcodes are often mistaken for it.
  formats: [
    'EAN13',
    'EAN8',
    'DataBar',
    'Code128',
    'Code39Std',
    'Code93',
    'ITF',
    'QRCode',
    'DataMatrix',
    'Aztec',
    'PDF417',
  ],
  textMode: 'Plain',
}

/** Returns the text of a code without the additions of the decoder. */
function plainText({ format, text }: ReadResult): string | undefined {
  // A UPC-A code is read as EAN-13 with an additional zero.
  if (format === 'EAN13') return text.replace(/^0/, '')
  // Separators between the fields of GS1 codes.
  if (/^(Code128|DataBarExp)/.test(format)) return text.replaceAll('\x1d', '')
  // "01" in front of the product number.
  if (format.startsWith('DataBar')) return text.slice(2)
  // Parts of other barcodes are sometimes mistaken for a short ITF code.
  if (format === 'ITF' && text.length < 6) return undefined
  return text
}

/** Returns the codes in an image, by default all of them. */
async function findCodes(image: ImageData, maxNumberOfSymbols = 255) {
  const codes = await readBarcodes(image, { ...options, maxNumberOfSymbols })
  return codes.flatMap((code) => {
    const text = plainText(code)
    const { topLeft, topRight, bottomRight, bottomLeft } = code.position
    const distance = distanceFromMiddle([topLeft, topRight, bottomRight, bottomLeft], image)
    return text === undefined ? [] : { text, distance }
  })
}

async function findAimedCode(image: ImageData): Promise<AimedCode | undefined> {
  let codes = await findCodes(image, 1)
  // Neighbouring parcels or another customer's phone have codes, too. Finding all codes takes several times as long, so it is only
  // done if the middle of the image isn't on the first code.
  if (codes[0]?.distance) codes = await findCodes(image)
  const [nearest] = codes.sort((one, other) => one.distance - other.distance)
  if (!nearest) return undefined
  const { text, distance } = nearest
  return { text, isInMiddle: distance < Math.min(image.width, image.height) / 16 }
}

async function handle(request: ArrayBuffer | ImageData): Promise<CodeReaderReply> {
  if (request instanceof ImageData) return { code: await findAimedCode(request) }
  await prepareZXingModule({ overrides: { wasmBinary: request }, fireImmediately: true })
  return {}
}

addEventListener('message', async ({ data, ports: [port] }: MessageEvent<CodeReaderRequest>) => {
  if (data === 'close') return close()
  const reply = await handle(data).catch((error): CodeReaderReply => ({ error: String(error) }))
  port!.postMessage(reply)
})

import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import type { ReaderOptions, ReadResult } from 'zxing-wasm/reader'

/** A message to the worker. The first message contains the decoder's WebAssembly file, all others contain an image. */
export type CodeReaderRequest = ArrayBuffer | ImageData

/** Without `text` and `error`, the image contains no code. */
export interface CodeReaderReply {
  text?: string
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
  maxNumberOfSymbols: 1,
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

async function handle(request: CodeReaderRequest): Promise<CodeReaderReply> {
  if (request instanceof ArrayBuffer) {
    await prepareZXingModule({ overrides: { wasmBinary: request }, fireImmediately: true })
    return {}
  }
  const [code] = await readBarcodes(request, options)
  return { text: code && plainText(code) }
}

addEventListener('message', async ({ data, ports: [port] }: MessageEvent<CodeReaderRequest>) => {
  const reply = await handle(data).catch((error): CodeReaderReply => ({ error: String(error) }))
  port!.postMessage(reply)
})

import {
  BinaryBitmap,
  DecodeHintType,
  HTMLCanvasElementLuminanceSource,
  HybridBinarizer,
  MultiFormatReader,
} from '@zxing/library'

type ImageSource = HTMLVideoElement | ImageBitmap

/** The text of the bar or QR code in a picture. */
export async function readCodeInFile(file: File): Promise<string | undefined> {
  const picture = await createImageBitmap(file).catch(() => undefined)
  if (!picture) return undefined
  // A code that fills a large photo reads best in small, a small one only in large, and one in fifty only turned.
  for (const options of [{}, { isTurned: true }, { maxSize: 2000 }]) {
    const text = await readCode(picture, { ...options, triesHarder: true })
    if (text) return text
  }
  return undefined
}

interface ReadOptions {
  /** At most so many pixels. */
  maxSize?: number
  /** Takes up to a second. */
  triesHarder?: boolean
  /** By a quarter. */
  isTurned?: boolean
}

/** What the camera sees, or a picture. */
export async function readCode(
  source: ImageSource,
  { maxSize = 1000, triesHarder = false, isTurned = false }: ReadOptions = {},
): Promise<string | undefined> {
  const size =
    source instanceof HTMLVideoElement
      ? [source.videoWidth, source.videoHeight]
      : [source.width, source.height]
  const scale = Math.min(1, maxSize / Math.max(...size))
  const [width, height] = size.map((length) => Math.floor(length * scale)) as [number, number]
  if (!width || !height) return undefined
  const canvas = document.createElement('canvas')
  canvas.width = isTurned ? height : width
  canvas.height = isTurned ? width : height
  const brush = canvas.getContext('2d', { willReadFrequently: true })
  if (isTurned) brush?.setTransform(0, 1, -1, 0, height, 0)
  brush?.drawImage(source, 0, 0, width, height)
  try {
    const bitmap = new BinaryBitmap(new HybridBinarizer(new HTMLCanvasElementLuminanceSource(canvas)))
    return new MultiFormatReader()
      .decode(bitmap, new Map([[DecodeHintType.TRY_HARDER, triesHarder]]))
      .getText()
  } catch {
    return undefined
  }
}

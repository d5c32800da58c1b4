import {
  BinaryBitmap,
  DecodeHintType,
  HTMLCanvasElementLuminanceSource,
  HybridBinarizer,
  MultiFormatReader,
} from '@zxing/library'

type ImageSource = HTMLVideoElement | ImageBitmap

/** Returns the text of the barcode or QR code in a picture. */
export async function readCodeInFile(file: File): Promise<string | undefined> {
  const picture = await createImageBitmap(file).catch(() => undefined)
  if (!picture) return undefined
  // Tries several versions of the picture. Large codes are recognised best in a small picture, small codes only in a large
  // picture, and a few codes only in a rotated picture.
  for (const options of [{}, { isTurned: true }, { maxSize: 2000 }]) {
    const text = await readCode(picture, { ...options, triesHarder: true })
    if (text) return text
  }
  return undefined
}

interface ReadOptions {
  /** Maximum width and height in pixels. Larger images are scaled down. */
  maxSize?: number
  /** Whether to search more thoroughly, which can take up to a second. */
  triesHarder?: boolean
  /** Whether to rotate the image by 90 degrees. */
  isTurned?: boolean
}

/** Returns the text of the barcode or QR code in a camera image or picture. */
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

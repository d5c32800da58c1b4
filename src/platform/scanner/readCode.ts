import {
  BinaryBitmap,
  DecodeHintType,
  HTMLCanvasElementLuminanceSource,
  HybridBinarizer,
  MultiFormatReader,
} from '@zxing/library'

type Source = HTMLVideoElement | ImageBitmap

/** The text of the bar or QR code in a picture. */
export async function readPicture(file: File): Promise<string | undefined> {
  const picture = await createImageBitmap(file).catch(() => undefined)
  // A code that fills a large photo reads best in small, a small one only in large.
  return picture && ((await readCode(picture, 1000, true)) ?? readCode(picture, 2000, true))
}

/** What the camera sees, or a picture, at most so many pixels long. Trying hard takes up to a second. */
export async function readCode(source: Source, longest = 1000, hard = false): Promise<string | undefined> {
  const [width, height] =
    source instanceof HTMLVideoElement
      ? [source.videoWidth, source.videoHeight]
      : [source.width, source.height]
  if (!width || !height) return undefined
  const scale = Math.min(1, longest / Math.max(width, height))
  const canvas = document.createElement('canvas')
  canvas.width = width * scale
  canvas.height = height * scale
  canvas.getContext('2d', { willReadFrequently: true })?.drawImage(source, 0, 0, canvas.width, canvas.height)
  try {
    const bitmap = new BinaryBitmap(new HybridBinarizer(new HTMLCanvasElementLuminanceSource(canvas)))
    return new MultiFormatReader().decode(bitmap, new Map([[DecodeHintType.TRY_HARDER, hard]])).getText()
  } catch {
    return undefined
  }
}

import { drawBox, drawPictureCoveringArea, drawTextLine, canvasToPngFile } from './drawing'
import type { Area, Box, Text } from './drawing'
import { Failure } from './failure'
import { downloadFile } from './http'

interface PosterPicture extends Area {
  /** Address of the picture. In a browser, the picture's host must allow other websites to read the picture (CORS). */
  picture: string
}

/** An image composed of pictures, boxes and texts. They are drawn in the order of `parts`. All sizes are in CSS pixels. */
export interface Poster {
  name: string
  width: number
  height: number
  /**
   * Image pixels per CSS pixel. Default: the value of the screen, but at least 3, so that phones can scan the QR code on the
   * poster.
   */
  density?: number
  parts: readonly (PosterPicture | Box | Text)[]
}

/**
 * Draws a poster and returns it as a file. Calls `onMissingPicture` for each picture that can't be loaded. The poster is drawn
 * without these pictures, unless `onMissingPicture` throws an error.
 */
export async function drawPoster(
  canvas: HTMLCanvasElement,
  { name, width, height, density = Math.max(devicePixelRatio, 3), parts }: Poster,
  onMissingPicture: (failure: Failure) => void,
): Promise<File | undefined> {
  canvas.width = width * density
  canvas.height = height * density
  const pen = canvas.getContext('2d')!
  pen.scale(density, density)
  const pictures = parts.map((part) => 'picture' in part && loadImage(part.picture).catch(toFailure))
  // Loads the font for digits before drawing, because a canvas doesn't wait for fonts. The page itself may show no digits, so
  // this font may not be loaded yet.
  await document.fonts.load(getComputedStyle(document.body).font, '0')
  for (const [at, part] of parts.entries()) {
    const picture = await pictures[at]
    if (picture instanceof Failure) onMissingPicture(picture)
    else if (picture) drawPictureCoveringArea(pen, picture, part as PosterPicture)
    else if ('text' in part) drawTextLine(pen, part)
    else drawBox(pen, part as Box)
  }
  return canvasToPngFile(canvas, name)
}

const toFailure = (cause: unknown) => new Failure('poster:fail', { cause })

async function loadImage(address: string): Promise<HTMLImageElement> {
  const { content } = await downloadFile({ url: address })
  const image = new Image()
  image.src = URL.createObjectURL(content)
  await image.decode().finally(() => URL.revokeObjectURL(image.src))
  return image
}

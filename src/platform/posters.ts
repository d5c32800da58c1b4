import { drawBox, drawCroppedPicture, drawTextLine, canvasToPngFile } from './drawing'
import type { Area, Box, Text } from './drawing'
import { Failure } from './failure'
import { downloadFile } from './http'

interface PosterPicture extends Area {
  /** Its address. In a browser its host must let other sites read it. */
  picture: string
}

/** A picture made of others, of boxes and texts, measured in CSS pixels and drawn in their order. */
export interface Poster {
  name: string
  width: number
  height: number
  /** Dots to a pixel. If not given, at least those of a fine screen: other phones read the codes on it. */
  density?: number
  parts: readonly (PosterPicture | Box | Text)[]
}

/**
 * Draws a poster and hands over its file. `onMissingPicture` hears of each picture that doesn't come; unless it fails, the rest is
 * drawn.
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
  // On a page without figures their face has not been read yet, and a canvas does not wait for it.
  await document.fonts.load(getComputedStyle(document.body).font, '0')
  for (const [at, part] of parts.entries()) {
    const picture = await pictures[at]
    if (picture instanceof Failure) onMissingPicture(picture)
    else if (picture) drawCroppedPicture(pen, picture, part as PosterPicture)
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

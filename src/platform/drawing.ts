interface Point {
  x: number
  y: number
}

export interface Area extends Point {
  width: number
  height: number
}

export interface Box extends Area {
  fill?: string
  border?: { color: string; width: number; radius: number }
}

export interface Text extends Point {
  text: string
  size: number
  color: string
  /** Which part of the text is at the height `y`. Default: the baseline of the letters. */
  baseline?: 'top' | 'middle'
  /** Maximum width in pixels. Longer texts are truncated. */
  width?: number
  /** Text to add after the main text, separated by a gap. It is never truncated. */
  end?: { text: string; size: number; gap: number }
}

type Context = CanvasRenderingContext2D

/** Draws a picture so that it fills the area completely. Parts outside the area are cut off. */
export function drawPictureCoveringArea(
  context: Context,
  picture: HTMLImageElement,
  { x, y, width, height }: Area,
): void {
  const scale = Math.max(width / picture.width, height / picture.height)
  const [fullWidth, fullHeight] = [picture.width * scale, picture.height * scale]
  context.save()
  context.beginPath()
  context.rect(x, y, width, height)
  context.clip()
  // Draws the whole picture, because browsers can't draw a part of an SVG without a size.
  context.drawImage(
    picture,
    x + (width - fullWidth) / 2,
    y + (height - fullHeight) / 2,
    fullWidth,
    fullHeight,
  )
  context.restore()
}

export function drawBox(context: Context, { x, y, width, height, fill, border }: Box): void {
  context.beginPath()
  context.roundRect(x, y, width, height, border?.radius)
  if (fill) {
    context.fillStyle = fill
    context.fill()
  }
  if (border) {
    context.strokeStyle = border.color
    context.lineWidth = border.width
    context.stroke()
  }
}

export function drawTextLine(
  context: Context,
  { text, x, y, size, color, baseline, width = Infinity, end }: Text,
): void {
  const { fontFamily } = getComputedStyle(document.body)
  function measure(part: string, size: number) {
    context.font = `${size}px ${fontFamily}`
    return context.measureText(part).width
  }
  context.fillStyle = color
  context.textBaseline = baseline ?? 'alphabetic'
  const room = end ? width - end.gap - measure(end.text, end.size) : width
  const shown = truncate(text, (part) => measure(part, size) <= room)
  context.fillText(shown, x, y)
  if (!end) return
  const start = x + measure(shown, size) + end.gap
  context.font = `${end.size}px ${fontFamily}`
  context.fillText(end.text, start, y)
}

function truncate(text: string, fits: (part: string) => boolean): string {
  if (fits(text)) return text
  const letters = [...text]
  while (letters.length && !fits(`${letters.join('')}…`)) letters.pop()
  return `${letters.join('')}…`
}

/** Returns the content of the canvas as a PNG file. */
export async function canvasToPngFile(canvas: HTMLCanvasElement, name: string): Promise<File | undefined> {
  const content = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve))
  return content ? new File([content], `${name}.png`, { type: content.type }) : undefined
}

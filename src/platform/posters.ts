import { toast } from './dialogs'
import { download } from './http'

interface Place {
  x: number
  y: number
}

interface Picture extends Place {
  /** Its address. In a browser its host must let other sites read it. */
  picture: string
  width: number
  height: number
}

/** `y` is the line on which the letters stand. */
interface Text extends Place {
  text: string
  size: number
  color: string
}

/** A picture made of others and of texts, measured in CSS pixels and drawn in their order. */
export interface Poster {
  name: string
  width: number
  height: number
  parts: readonly (Picture | Text)[]
}

/** Other phones, with finer screens than this one, read the codes on it. */
const density = () => Math.max(devicePixelRatio, 3)

/** Draws a poster and hands over its file. Of pictures that don't come the user hears, and the rest is drawn. */
export async function drawPoster(
  canvas: HTMLCanvasElement,
  { name, width, height, parts }: Poster,
): Promise<File | undefined> {
  canvas.width = width * density()
  canvas.height = height * density()
  const pen = canvas.getContext('2d')!
  pen.scale(density(), density())
  const { fontFamily } = getComputedStyle(document.body)
  const pictures = parts.map((part) => 'picture' in part && load(part.picture).catch(() => undefined))
  for (const [at, part] of parts.entries()) {
    const picture = await pictures[at]
    if ('text' in part) {
      pen.font = `${part.size}px ${fontFamily}`
      pen.fillStyle = part.color
      pen.fillText(part.text, part.x, part.y)
    } else if (picture) pen.drawImage(picture, part.x, part.y, part.width, part.height)
    // Whoever has left the poster is doing something else by now.
    else if (canvas.isConnected) toast('海报图片加载失败')
  }
  const content = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve))
  return content ? new File([content], `${name}.png`, { type: content.type }) : undefined
}

async function load(address: string): Promise<HTMLImageElement> {
  const { content } = await download({ url: address })
  const image = new Image()
  image.src = URL.createObjectURL(content)
  await image.decode().finally(() => URL.revokeObjectURL(image.src))
  return image
}

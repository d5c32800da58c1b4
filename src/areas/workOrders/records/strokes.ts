export interface Point {
  x: number
  y: number
}

/** A line that was drawn without lifting the pen. */
export type Stroke = Point[]

/** Scale and offset with which the strokes are drawn on the canvas. */
export interface StrokesView extends Point {
  scale: number
}

/** Width of a drawn line in pixels. */
const PEN_WIDTH = 4

/**
 * Returns how far a drawing must be moved to fit on the canvas. The drawing reaches from `from` to `to`, the canvas from 0 to
 * `length`.
 */
const offsetToFit = (from: number, to: number, length: number) => Math.max(Math.min(0, length - to), -from)

/**
 * Returns the scale and offset that keep all strokes visible when the canvas changes its shape, e.g. because the phone is turned.
 */
export function fitStrokes(
  strokes: readonly Stroke[],
  paper: { width: number; height: number },
): StrokesView {
  const points = strokes.flat()
  if (!points.length) return { scale: 1, x: 0, y: 0 }
  const span = (values: number[]) =>
    [Math.min(...values) - PEN_WIDTH / 2, Math.max(...values) + PEN_WIDTH / 2] as const
  const [left, right] = span(points.map(({ x }) => x))
  const [top, bottom] = span(points.map(({ y }) => y))
  const scale = Math.min(1, paper.width / (right - left), paper.height / (bottom - top))
  return {
    scale,
    x: offsetToFit(scale * left, scale * right, paper.width),
    y: offsetToFit(scale * top, scale * bottom, paper.height),
  }
}

/** Draws the strokes on a white background. `density` is the number of canvas pixels per CSS pixel. */
export function drawStrokes(
  paper: HTMLCanvasElement,
  strokes: readonly Stroke[],
  { scale, x, y }: StrokesView,
  density = devicePixelRatio,
): void {
  const pen = paper.getContext('2d')!
  pen.resetTransform()
  pen.fillStyle = 'white'
  pen.fillRect(0, 0, paper.width, paper.height)
  pen.setTransform(density * scale, 0, 0, density * scale, density * x, density * y)
  pen.lineWidth = PEN_WIDTH
  pen.lineCap = pen.lineJoin = 'round'
  pen.beginPath()
  for (const [start, ...rest] of strokes) {
    if (!start) continue
    pen.moveTo(start.x, start.y)
    // Draw a tap as a very short line, because some browsers don't draw lines without a length.
    pen.lineTo(start.x + 0.1, start.y)
    for (const [at, point] of rest.entries()) {
      const next = rest[at + 1] ?? point
      pen.quadraticCurveTo(point.x, point.y, (point.x + next.x) / 2, (point.y + next.y) / 2)
    }
  }
  pen.stroke()
}

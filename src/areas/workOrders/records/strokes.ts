export interface Point {
  x: number
  y: number
}

/** One line of a pen, from where it was put down to where it was lifted. */
export type Stroke = Point[]

/** How what was drawn lies on the paper: how much smaller it is, and how far it has moved. */
export interface StrokesView extends Point {
  scale: number
}

/** How wide a line is. */
const PEN_WIDTH = 4

/** The least move that brings a span of the drawing onto paper of this length. */
const offsetToFit = (from: number, to: number, length: number) => Math.max(Math.min(0, length - to), -from)

/** Everything that was drawn stays on the paper when that changes its shape, as it does when the phone is turned. */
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

/** Draws them on white, round between their points; `density` is how many dots the paper has to a pixel. */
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
    // A tap is a dot, but what has no length is not drawn everywhere.
    pen.lineTo(start.x + 0.1, start.y)
    for (const [at, point] of rest.entries()) {
      const next = rest[at + 1] ?? point
      pen.quadraticCurveTo(point.x, point.y, (point.x + next.x) / 2, (point.y + next.y) / 2)
    }
  }
  pen.stroke()
}

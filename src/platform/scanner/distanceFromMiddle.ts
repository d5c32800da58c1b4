interface Point {
  x: number
  y: number
}

/**
 * Returns the distance between the middle of an image and a code, in pixels. It is 0 if the middle lies on the code. `corners`
 * contains the corners of the code in the order in which they are connected.
 */
export function distanceFromMiddle(
  corners: readonly Point[],
  { width, height }: { width: number; height: number },
): number {
  const middle = { x: width / 2, y: height / 2 }
  const sides = corners.map((corner, at) => [corner, corners[(at + 1) % corners.length]!] as const)
  // A point inside the code lies on the same side of all its edges.
  const turns = sides.map(([from, to]) =>
    Math.sign((to.x - from.x) * (middle.y - from.y) - (to.y - from.y) * (middle.x - from.x)),
  )
  if (new Set(turns).size === 1) return 0
  return Math.min(...sides.map(([from, to]) => distanceFromLine(middle, from, to)))
}

/** Returns the distance between a point and a line that ends at `from` and `to`. */
function distanceFromLine({ x, y }: Point, from: Point, to: Point): number {
  const [lineX, lineY] = [to.x - from.x, to.y - from.y]
  const at = ((x - from.x) * lineX + (y - from.y) * lineY) / (lineX ** 2 + lineY ** 2 || 1)
  const nearest = Math.min(Math.max(at, 0), 1)
  return Math.hypot(from.x + nearest * lineX - x, from.y + nearest * lineY - y)
}

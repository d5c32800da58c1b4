export interface Slice {
  label: string
  value: number
}

interface RingChart {
  /** All slices, largest first. `colour` is the number of a chart colour, from 1 to 5. */
  rows: (Slice & { colour: number })[]
  /** Arcs of the ring. `start` and `share` (the length of the arc) are in per cent of the ring. */
  arcs: { colour: number; start: number; share: number }[]
}

/** Maximum number of colours in a ring chart. Users couldn't tell more colours apart. */
const maxColours = 5

/** Calculates the slices of a ring chart. If there are more than five slices, the smallest ones share one arc and one colour. */
export function ringSegments(slices: readonly Slice[]): RingChart {
  const rows = [...slices]
    .sort((one, other) => other.value - one.value)
    .map((slice, place) => ({ ...slice, colour: Math.min(place + 1, maxColours) }))
  const shareOf = (some: typeof rows) => some.reduce((sum, { value }) => sum + Math.max(value, 0), 0)
  const whole = shareOf(rows) || 1
  const arcs = Array.from({ length: Math.min(rows.length, maxColours) }, (_, at) => ({
    colour: at + 1,
    start: (100 * shareOf(rows.filter(({ colour }) => colour <= at))) / whole,
    share: (100 * shareOf(rows.filter(({ colour }) => colour === at + 1))) / whole,
  }))
  return { rows, arcs }
}

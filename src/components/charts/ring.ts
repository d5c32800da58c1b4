export interface Slice {
  label: string
  value: number
}

interface RingChart {
  /** The slices from the largest to the smallest, each with the number of its colour. */
  rows: (Slice & { colour: number })[]
  /** The arcs of the ring: where each starts and how long it is, in per cent of the ring. */
  arcs: { colour: number; start: number; share: number }[]
}

/** So many can be told apart. */
const maxColours = 5

/** How a ring shows its slices: of more than five the smallest are one, and have one colour. */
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

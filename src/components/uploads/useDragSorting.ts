import { onScopeDispose, shallowRef } from 'vue'

/**
 * Milliseconds that a finger has to rest on a tile before the tile can be dragged. If the finger moves earlier, the page scrolls.
 */
const HOLD_TIME = 300
/** Maximum movement in pixels of a finger that counts as resting. */
const MAX_MOVEMENT = 8

interface DraggedTile {
  from: number
  /** Index that the dragged tile gets if the user drops it now. */
  to: number
  /** Horizontal distance in pixels that the tile was dragged. `y` is the vertical distance. */
  x: number
  y: number
}

const isInside = ({ left, right, top, bottom }: DOMRect, { clientX: x, clientY: y }: PointerEvent) =>
  x >= left && x <= right && y >= top && y <= bottom

/** Lets the user sort tiles by dragging. Calls `onMove` when a tile is dropped in another place. */
export function useDragSorting(onMove: (from: number, to: number) => void) {
  const held = shallowRef<DraggedTile>()
  /** Positions of the tiles before the drag. */
  let places: readonly DOMRect[] = []
  let isTap = true
  let letGo = () => {}
  onScopeDispose(() => letGo())

  /**
   * Starts dragging a tile after the finger has rested on the tile long enough. Call this when the user presses one of the
   * `tiles`.
   */
  function press(down: PointerEvent, from: number, tiles: readonly Element[]) {
    if (!down.isPrimary || down.button) return
    letGo()
    isTap = true
    const end = new AbortController()
    const timer = setTimeout(take, HOLD_TIME)
    letGo = () => {
      clearTimeout(timer)
      end.abort()
      held.value = undefined
    }

    function take() {
      clearTimeout(timer)
      isTap = false
      places = tiles.map((tile) => tile.getBoundingClientRect())
      held.value = { from, to: from, x: 0, y: 0 }
    }
    function follow(event: PointerEvent) {
      const [x, y] = [event.clientX - down.clientX, event.clientY - down.clientY]
      if (!held.value) {
        if (Math.hypot(x, y) < MAX_MOVEMENT) return
        // A moving finger scrolls the page. A mouse has a wheel for scrolling, so a moving mouse drags the tile.
        if (event.pointerType !== 'mouse') return letGo()
        take()
      }
      const under = places.findIndex((place) => isInside(place, event))
      held.value = { from, to: under < 0 ? held.value!.to : under, x, y }
    }
    function drop() {
      const { to = from } = held.value ?? {}
      letGo()
      if (to !== from) onMove(from, to)
    }
    const { signal } = end
    addEventListener('pointermove', follow, { signal })
    addEventListener('pointerup', drop, { signal })
    addEventListener('pointercancel', letGo, { signal })
  }

  /**
   * Returns the CSS transform that moves the tile at this index during a drag. Returns undefined if the tile stays in its place.
   */
  function shift(at: number): string | undefined {
    if (!held.value) return undefined
    const { from, to, x, y } = held.value
    if (at === from) return `translate(${x}px, ${y}px)`
    const step = at > from && at <= to ? -1 : at < from && at >= to ? 1 : 0
    const [place, next] = [places[at], places[at + step]]
    if (!step || !place || !next) return undefined
    return `translate(${next.left - place.left}px, ${next.top - place.top}px)`
  }

  return { held, press, shift, isTap: () => isTap }
}

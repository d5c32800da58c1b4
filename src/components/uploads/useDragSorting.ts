import { onScopeDispose, shallowRef } from 'vue'

/** Milliseconds until a finger has taken hold of a tile. One that moves earlier scrolls the page. */
const HOLD_TIME = 300
/** Pixels that a resting finger may move. */
const MAX_MOVEMENT = 8

interface DraggedTile {
  from: number
  /** Where it would stay if it were let go now. */
  to: number
  /** How far it has been pulled. */
  x: number
  y: number
}

const isInside = ({ left, right, top, bottom }: DOMRect, { clientX: x, clientY: y }: PointerEvent) =>
  x >= left && x <= right && y >= top && y <= bottom

/** Tiles that can be dragged to another place. The others make room; `onMove` hears where one is let go. */
export function useDragSorting(onMove: (from: number, to: number) => void) {
  const held = shallowRef<DraggedTile>()
  /** Where the tiles stand as long as nothing is moved. */
  let places: readonly DOMRect[] = []
  let isTap = true
  let letGo = () => {}
  onScopeDispose(() => letGo())

  /** One of these tiles is pressed. */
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
        // A mouse has a wheel to scroll with.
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

  /** How far the tile at this place stands off it. */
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

/** Milliseconds after which a touch is no tap any more. */
const LONG_PRESS_TIME = 500
/** Pixels that a resting finger trembles; beyond them it scrolls. */
const MAX_MOVEMENT = 10

type Listener<Kind extends Event = PointerEvent> = (event: Kind) => void

interface PressListeners {
  pointerdown: Listener
  pointermove: Listener
  pointerup: Listener
  pointerleave: Listener
  pointercancel: Listener
  contextmenu: Listener<Event>
  clickCapture: Listener<Event>
}

/**
 * What a long press does, and a click with the other mouse button: `<button v-on="onPress(() => print(picture))">`. The
 * phone's own menu stays away, and so does the tap that would follow. One press at a time, wherever it is.
 */
export function useLongPress(): (onLongPress: () => void) => PressListeners {
  let timer: ReturnType<typeof setTimeout> | undefined
  let start = { x: 0, y: 0 }
  let isPressed = false
  const release = () => clearTimeout(timer)

  return (onLongPress) => {
    function take() {
      release()
      // Phones tell a long touch by their menu, too.
      if (!isPressed) onLongPress()
      isPressed = true
    }
    return {
      pointerdown({ button, clientX: x, clientY: y }: PointerEvent) {
        release()
        isPressed = false
        start = { x, y }
        if (!button) timer = setTimeout(take, LONG_PRESS_TIME)
      },
      pointermove({ clientX: x, clientY: y }: PointerEvent) {
        if (Math.hypot(x - start.x, y - start.y) > MAX_MOVEMENT) release()
      },
      pointerup: release,
      pointerleave: release,
      pointercancel: release,
      contextmenu(event: Event) {
        event.preventDefault()
        take()
      },
      clickCapture(event: Event) {
        if (isPressed) event.stopImmediatePropagation()
        isPressed = false
      },
    }
  }
}

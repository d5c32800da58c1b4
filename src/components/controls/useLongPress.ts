/** Milliseconds after which a touch counts as a long press instead of a tap. */
const LONG_PRESS_TIME = 500
/** Pixels that a finger can move during a long press. If the finger moves further, the user is scrolling. */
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
 * Handles a long press or a right-click, e.g. `<button v-on="onPress(() => print(picture))">`. Suppresses the phone's context
 * menu, and the click after the long press.
 */
export function useLongPress(): (onLongPress: () => void) => PressListeners {
  let timer: ReturnType<typeof setTimeout> | undefined
  let start = { x: 0, y: 0 }
  let isPressed = false
  const release = () => clearTimeout(timer)

  return (onLongPress) => {
    function take() {
      release()
      // During a long press, phones also send `contextmenu`. The long press must not be handled twice.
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

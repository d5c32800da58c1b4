/** Elements of the UI kit that only react to touches. */
const touchOnlySelector = '.van-picker-column, .van-swipe'
/** Minimum distance in pixels of a drag. Users often move the mouse a little when they click. */
const MIN_DISTANCE = 5
/** Distance in pixels that the mouse wheel has to turn to select the next option. One notch of a mouse wheel is longer. */
const WHEEL_STEP = 40

/** Lets the mouse drag the columns of pickers and the pictures of galleries. */
export function dragWithMouse(): void {
  /** The mouse press on such a column or picture, until the user releases the button. */
  let press: MouseEvent | undefined
  let isDragged = false

  function sendTouch(type: 'touchstart' | 'touchmove' | 'touchend', { clientX, clientY }: MouseEvent) {
    const touches = type === 'touchend' ? [] : [{ clientX, clientY }]
    const touch = new Event(type, { bubbles: true, cancelable: true })
    press!.target!.dispatchEvent(Object.assign(touch, { touches }))
  }

  addEventListener('mousedown', (event) => {
    isDragged = false
    if (event.button || !(event.target as Element).closest(touchOnlySelector)) return
    press = event
    // Otherwise, the browser would drag the picture itself, or select text.
    event.preventDefault()
    sendTouch('touchstart', event)
  })
  addEventListener('mousemove', (event) => {
    if (!press) return
    isDragged ||= Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY) >= MIN_DISTANCE
    if (isDragged) sendTouch('touchmove', event)
  })
  addEventListener('mouseup', (event) => {
    if (press) sendTouch('touchend', event)
    press = undefined
  })
  // After a drag, the browser sends a click, which would open the dragged picture. Clicks by the keyboard have no `detail`.
  addEventListener('click', (event) => isDragged && event.detail && event.stopPropagation(), true)
}

/** Lets the mouse wheel turn the columns of pickers. */
export function turnPickersWithWheel(): void {
  let turned = 0
  function turn({ target, deltaY, ctrlKey }: WheelEvent) {
    const column = (target as Element).closest('.van-picker-column')
    const selected = column?.querySelector('.van-picker-column__item--selected')
    // With the control key, the wheel changes the browser's zoom.
    if (!selected || ctrlKey) return
    turned += deltaY
    if (Math.abs(turned) < WHEEL_STEP) return
    const next = turned > 0 ? selected.nextElementSibling : selected.previousElementSibling
    turned = 0
    ;(next as HTMLElement | null)?.click()
  }
  addEventListener('wheel', turn, { passive: true })
}

/** Lets the arrow keys turn the pictures of the full-screen preview, as if the user dragged them with the mouse. */
export const turnPicturesWithKeys = (): void =>
  addEventListener('keydown', ({ key }) => {
    const end = { ArrowLeft: 200, ArrowRight: 0 }[key]
    // After closing, the preview stays in the page without pictures.
    const picture = document.querySelector('.van-image-preview .van-swipe-item')
    if (end === undefined || !picture) return
    const drag = { mousedown: 100, mousemove: end, mouseup: end }
    for (const [type, clientX] of Object.entries(drag))
      picture.dispatchEvent(new MouseEvent(type, { clientX, bubbles: true }))
  })

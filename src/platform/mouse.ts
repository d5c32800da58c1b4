import '@/look/mouse.css'

/** Elements of the UI kit that only react to touches. */
const touchedSelector = '.van-picker-column, .van-swipe'
/** Distance in pixels from which on a moved mouse drags an element. Users often move the mouse a little when they click. */
const MIN_DISTANCE = 5
/** Distance in pixels that the wheel has to turn to select the next option. One notch of a wheel is longer. */
const WHEEL_STEP = 40

/** The mouse press that has begun on such an element. */
let press: MouseEvent | undefined
let isDragged = false

function sendTouch(type: 'touchstart' | 'touchmove' | 'touchend', { clientX, clientY }: MouseEvent) {
  const touches = type === 'touchend' ? [] : [{ clientX, clientY }]
  const touch = new Event(type, { bubbles: true, cancelable: true })
  press!.target!.dispatchEvent(Object.assign(touch, { touches }))
}

/** Lets the mouse drag the wheels of pickers and the pictures of galleries. */
function dragWithMouse() {
  addEventListener('mousedown', (event) => {
    isDragged = false
    if (event.button || !(event.target as Element).closest(touchedSelector)) return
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
  // After a drag, the browser sends a click, which would open the dragged picture.
  addEventListener('click', (event) => isDragged && event.detail && event.stopPropagation(), true)
}

/** Scrolls the page with the mouse wheel while the mouse is beside the app, which is narrower than the window. */
function scrollFromBesideApp({ target, deltaY }: WheelEvent) {
  if ((target as Element).closest('#app, dialog')) return
  let scroller = document.elementFromPoint(innerWidth / 2, innerHeight / 2)
  while (scroller && !/auto|scroll/.test(getComputedStyle(scroller).overflowY))
    scroller = scroller.parentElement
  scroller?.scrollBy(0, deltaY)
}

/** Lets the mouse wheel turn the wheels of pickers. */
function turnPickersWithMouseWheel() {
  let turned = 0
  addEventListener(
    'wheel',
    ({ target, deltaY }) => {
      const selected = (target as Element)
        .closest('.van-picker-column')
        ?.querySelector('.van-picker-column__item--selected')
      if (!selected) return
      turned += deltaY
      if (Math.abs(turned) < WHEEL_STEP) return
      const next = turned > 0 ? selected.nextElementSibling : selected.previousElementSibling
      turned = 0
      ;(next as HTMLElement | null)?.click()
    },
    { passive: true },
  )
}

dragWithMouse()
turnPickersWithMouseWheel()
addEventListener('wheel', scrollFromBesideApp, { passive: true })

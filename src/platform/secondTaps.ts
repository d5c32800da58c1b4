/** Milliseconds in which nobody reads what has come under his finger. */
const UNREAD = 500
/** For so long a finger may wait for an answer where it has tapped. */
const PATIENCE = 5000
/** Pixels between two taps that are meant for one place. */
const NEAR = 24

/** What takes taps. */
const takers = [
  'button, a, label, input, textarea, li',
  ...['button', 'tab', 'switch', 'checkbox', 'radio', 'option'].map((role) => `[role=${role}]`),
].join()

/** Something to tap, as it reads and stands. Figures in it may count the taps. */
interface Thing {
  element?: Element
  state?: string
}

function thingAt(target: Element | null): Thing {
  // Each tap on a wheel brings its next value under the finger.
  const wheel = target?.closest('.van-picker-column')
  if (wheel) return { element: wheel }
  const element = target?.closest(takers) ?? target ?? undefined
  if (!element) return {}
  const { ariaLabel, textContent, ariaChecked, ariaPressed, ariaExpanded } = element
  const name = (ariaLabel ?? textContent ?? '').replace(/\d+/g, '')
  return { element, state: [name, ariaChecked, ariaPressed, ariaExpanded].join() }
}
const isSame = (one: Thing, other: Thing) => one.element === other.element && one.state === other.state

/** Where the last tap was, what it hit, and what lies there since when. */
const finger = { x: 0, y: 0, at: -Infinity, tapped: {} as Thing, seen: {} as Thing, since: 0 }
let watch: ReturnType<typeof setInterval> | undefined

function look() {
  const seen = thingAt(document.elementFromPoint(finger.x, finger.y))
  const now = performance.now()
  if (!isSame(seen, finger.seen)) Object.assign(finger, { seen, since: now })
  if (now - finger.at > PATIENCE) clearInterval(watch)
}

function judge(event: MouseEvent) {
  const { clientX: x, clientY: y, timeStamp: at, detail, target, isTrusted } = event
  // Keyboards and the app itself tap without a finger, and a label hands its tap to its field.
  if (!detail || !isTrusted || at === finger.at) return
  const thing = thingAt(target as Element)
  const isThere = at - finger.at < PATIENCE && Math.hypot(x - finger.x, y - finger.y) < NEAR
  const isUnread = !isSame(thing, finger.seen) || at - finger.since < UNREAD
  finger.at = at
  if (isThere && isUnread && !isSame(thing, finger.tapped)) {
    event.preventDefault()
    event.stopImmediatePropagation()
    return
  }
  Object.assign(finger, { x, y, tapped: thing, seen: thing, since: -Infinity })
  clearInterval(watch)
  watch = setInterval(look, 100)
}

/**
 * Many people tap twice by habit, or again when nothing seems to happen. The first tap may have put something else under the
 * finger: ways to pay, the next order, the same button's next step. As long as nobody can have read that, it takes no tap there.
 */
export const holdSecondTaps = () => addEventListener('click', judge, true)

import { isHeld } from './dialogs'

/** Milliseconds in which nobody reads what has come under his finger. */
const UNREAD = 500
/** The same where it would charge a customer, from when ways to pay are awake. */
const COSTLY = 800
/** For so long a finger is on its way to what its owner has seen. */
const AIMED = 300
/** For so long it may wait for an answer where it has tapped. */
const PATIENCE = 5000
/** Pixels between two taps that are meant for one place. */
const NEAR = 24

/** What takes taps as a whole. */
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
  const element = target?.closest(takers) ?? target
  if (!element) return {}
  const { ariaLabel, textContent, ariaPressed, ariaExpanded } = element
  // A row may turn the switch or the tick in it.
  const { ariaChecked } = element.querySelector('[aria-checked]') ?? element
  const name = (ariaLabel ?? textContent ?? '').replace(/\d+/g, '')
  return { element, state: [name, ariaChecked, ariaPressed, ariaExpanded].join() }
}
const isSame = (one: Thing, other: Thing) => one.element === other.element && one.state === other.state

/** Where the last tap was, what it hit, and what lies there since when. */
const finger = { x: 0, y: 0, at: -Infinity, tapped: {} as Thing, seen: {} as Thing, since: -Infinity }
/** When a change was stored last, and which list has moved its rows when. */
const news = { stored: -Infinity, moved: -Infinity, list: undefined as Element | undefined }
let watch: ReturnType<typeof setInterval> | undefined

function look() {
  const seen = thingAt(document.elementFromPoint(finger.x, finger.y))
  const now = performance.now()
  if (!isSame(seen, finger.seen)) Object.assign(finger, { seen, since: now })
  if (now - finger.at > PATIENCE) clearInterval(watch)
}

/** Whether somebody taps what he can't have meant. */
function isBlind({ clientX: x, clientY: y, timeStamp: at, target }: MouseEvent, thing: Thing): boolean {
  const isOther = !isSame(thing, finger.tapped)
  const isAstray = Math.abs(at - news.moved) < AIMED && news.list?.contains(target as Element)
  if (isAstray && isOther) return true
  if (at - finger.at > PATIENCE || Math.hypot(x - finger.x, y - finger.y) > NEAR) return false
  look()
  if (!isOther) return at - news.stored < UNREAD
  const isCostly = (target as Element).closest('.ways-to-pay')
  // Neighbours that have lain there all along are meant, however close they are.
  return at - finger.since < (isCostly ? COSTLY : at - finger.at < UNREAD ? UNREAD : AIMED)
}

function judge(event: MouseEvent) {
  const { clientX: x, clientY: y, timeStamp: at, detail, isTrusted, target } = event
  // The cover of a running action stops fingers, but not the keys of a keyboard.
  if (!detail && isTrusted && isHeld()) {
    event.preventDefault()
    event.stopImmediatePropagation()
    return
  }
  const { element } = finger.tapped
  const isHandedOn = at === finger.at && element instanceof HTMLLabelElement && element.control === target
  // Keyboards, the app itself, and a label that hands its tap to its field, tap without a finger.
  if (!detail || !isTrusted || isHandedOn) return
  const thing = thingAt(target as Element)
  if (isBlind(event, thing)) {
    event.preventDefault()
    event.stopImmediatePropagation()
    // It can be read since something has last changed there.
    if (!isSame(thing, finger.seen))
      Object.assign(finger, { x, y, seen: thing, since: Math.max(finger.since, news.moved) })
    finger.at = at
  } else if (!(target as Element).querySelector('.ways-to-pay')) {
    // Those sleep when they have just risen. A tap on them hits what they lie in, and begins nothing.
    Object.assign(finger, { x, y, at, tapped: thing, seen: thing, since: -Infinity })
    clearInterval(watch)
    watch = setInterval(look, 50)
  }
}

/** What a tap has begun is stored. Until its row or form has been read again it may look as before: nobody means it twice. */
export const noteStored = () => void (news.stored = performance.now())

/** The rows of a list have changed places by themselves: what is tapped right then was another one. */
export const noteMoved = (list: Element) => void Object.assign(news, { list, moved: performance.now() })

/**
 * Many people tap twice by habit, or again when nothing seems to happen. The first tap may have put something else under the
 * finger: ways to pay, the next order, the same button's next step. As long as nobody can have read that, it takes no tap there.
 */
export function holdSecondTaps() {
  addEventListener('click', judge, true)
  // Whoever scrolls or types has looked for what he taps next.
  for (const deed of ['pointercancel', 'wheel', 'beforeinput'])
    addEventListener(deed, () => (finger.at = -Infinity), { capture: true, passive: true })
}

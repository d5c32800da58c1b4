import { isPageBlockedByLoading } from './dialogs'

/** Milliseconds in which nobody reads what has come under his finger. */
const UNREAD_TIME = 500
/** The same where it would charge a customer, from when ways to pay are awake. */
const UNREAD_PAYMENT_TIME = 800
/** For so long a finger is on its way to what its owner has seen. */
const REACTION_TIME = 300
/** For so long it may wait for an answer where it has tapped. */
const REPEAT_TIME = 5000
/** Pixels between two taps that are meant for one place. */
const NEAR_DISTANCE = 24

/** What takes taps as a whole. */
const tappableSelector = [
  'button, a, label, input, textarea, li',
  ...['button', 'tab', 'switch', 'checkbox', 'radio', 'option'].map((role) => `[role=${role}]`),
].join()

/** Something to tap, as it reads and stands. Figures in it may count the taps. */
interface TapTarget {
  element?: Element
  state?: string
}

function tapTargetAt(target: Element | null): TapTarget {
  // Each tap on a wheel brings its next value under the finger.
  const wheel = target?.closest('.van-picker-column')
  if (wheel) return { element: wheel }
  const element = target?.closest(tappableSelector) ?? target
  if (!element) return {}
  const { ariaLabel, textContent, ariaPressed, ariaExpanded } = element
  // A row may turn the switch or the tick in it.
  const { ariaChecked } = element.querySelector('[aria-checked]') ?? element
  const name = (ariaLabel ?? textContent ?? '').replace(/\d+/g, '')
  return { element, state: [name, ariaChecked, ariaPressed, ariaExpanded].join() }
}
const isSameTarget = (one: TapTarget, other: TapTarget) =>
  one.element === other.element && one.state === other.state

/** Where the last tap was, what it hit, and what lies there since when. */
const lastTap = {
  x: 0,
  y: 0,
  at: -Infinity,
  tapped: {} as TapTarget,
  seen: {} as TapTarget,
  since: -Infinity,
}
/** When a change was stored last, and which list has moved its rows when. */
const lastChange = { stored: -Infinity, moved: -Infinity, list: undefined as Element | undefined }
let targetTimer: ReturnType<typeof setInterval> | undefined

function updateSeenTarget() {
  const seen = tapTargetAt(document.elementFromPoint(lastTap.x, lastTap.y))
  const now = performance.now()
  if (!isSameTarget(seen, lastTap.seen)) Object.assign(lastTap, { seen, since: now })
  if (now - lastTap.at > REPEAT_TIME) clearInterval(targetTimer)
}

/** Whether somebody taps what he can't have meant. */
function isAccidentalTap(
  { clientX: x, clientY: y, timeStamp: at, target }: MouseEvent,
  thing: TapTarget,
): boolean {
  const isOther = !isSameTarget(thing, lastTap.tapped)
  const isAstray =
    Math.abs(at - lastChange.moved) < REACTION_TIME && lastChange.list?.contains(target as Element)
  if (isAstray && isOther) return true
  if (at - lastTap.at > REPEAT_TIME || Math.hypot(x - lastTap.x, y - lastTap.y) > NEAR_DISTANCE) return false
  updateSeenTarget()
  if (!isOther) return at - lastChange.stored < UNREAD_TIME
  const isCostly = (target as Element).closest('.ways-to-pay')
  // Neighbours that have lain there all along are meant, however close they are.
  return (
    at - lastTap.since <
    (isCostly ? UNREAD_PAYMENT_TIME : at - lastTap.at < UNREAD_TIME ? UNREAD_TIME : REACTION_TIME)
  )
}

function filterTap(event: MouseEvent) {
  const { clientX: x, clientY: y, timeStamp: at, detail, isTrusted, target } = event
  // The cover of a running action stops fingers, but not the keys of a keyboard.
  if (!detail && isTrusted && isPageBlockedByLoading()) {
    event.preventDefault()
    event.stopImmediatePropagation()
    return
  }
  const { element } = lastTap.tapped
  const isHandedOn = at === lastTap.at && element instanceof HTMLLabelElement && element.control === target
  // Keyboards, the app itself, and a label that hands its tap to its field, tap without a finger.
  if (!detail || !isTrusted || isHandedOn) return
  const thing = tapTargetAt(target as Element)
  if (isAccidentalTap(event, thing)) {
    event.preventDefault()
    event.stopImmediatePropagation()
    // It can be read since something has last changed there.
    if (!isSameTarget(thing, lastTap.seen))
      Object.assign(lastTap, { x, y, seen: thing, since: Math.max(lastTap.since, lastChange.moved) })
    lastTap.at = at
  } else if (!(target as Element).querySelector('.ways-to-pay')) {
    // Those sleep when they have just risen. A tap on them hits what they lie in, and begins nothing.
    Object.assign(lastTap, { x, y, at, tapped: thing, seen: thing, since: -Infinity })
    clearInterval(targetTimer)
    targetTimer = setInterval(updateSeenTarget, 50)
  }
}

/** What a tap has begun is stored. Until its row or form has been read again it may look as before: nobody means it twice. */
export function ignoreRepeatedTapsAfterSave(): void {
  lastChange.stored = performance.now()
}

/** The rows of a list have changed places by themselves: what is tapped right then was another one. */
export function ignoreTapsAfterRowsMoved(list: Element): void {
  Object.assign(lastChange, { list, moved: performance.now() })
}

/**
 * Many people tap twice by habit, or again when nothing seems to happen. The first tap may have put something else under the
 * finger: ways to pay, the next order, the same button's next step. As long as nobody can have read that, it takes no tap there.
 */
export function installAccidentalTapFilter(): void {
  addEventListener('click', filterTap, true)
  // Whoever scrolls or types has looked for what he taps next.
  for (const deed of ['pointercancel', 'wheel', 'beforeinput'])
    addEventListener(deed, () => (lastTap.at = -Infinity), { capture: true, passive: true })
}

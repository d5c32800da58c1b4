import { isPageBlockedByLoading } from './dialogs'

/** Milliseconds that a user needs to read new content under his finger. Earlier taps on new content count as accidental. */
const UNREAD_TIME = 500
/**
 * Milliseconds during which a tap counts as accidental after the payment methods have begun to accept taps. Longer than
 * `UNREAD_TIME`, because a wrong tap would charge a customer.
 */
const UNREAD_PAYMENT_TIME = 800
/** Milliseconds that a user needs to tap a button after seeing it. */
const REACTION_TIME = 300
/**
 * Milliseconds during which a second tap in the same place can be a repetition of the first one, e.g. because the response takes
 * long.
 */
const REPEAT_TIME = 5000
/** Maximum distance in pixels between two taps in the same place. */
const NEAR_DISTANCE = 24

/** Elements that react to a tap anywhere inside them. */
const tappableSelector = [
  'button, a, label, input, textarea, li',
  ...['button', 'tab', 'switch', 'checkbox', 'radio', 'option'].map((role) => `[role=${role}]`),
].join()

/**
 * An element that the user can tap, with its text and state. Digits are removed from the text, because a counter can change with
 * each tap.
 */
interface TapTarget {
  element?: Element
  state?: string
}

function tapTargetAt(target: Element | null): TapTarget {
  // Each tap on a picker wheel moves the next value under the finger, so the whole wheel counts as one target.
  const wheel = target?.closest('.van-picker-column')
  if (wheel) return { element: wheel }
  const element = target?.closest(tappableSelector) ?? target
  if (!element) return {}
  const { ariaLabel, textContent, ariaPressed, ariaExpanded } = element
  // A tap on a row can toggle the switch or checkbox in the row, so its state counts as the state of the row.
  const { ariaChecked } = element.querySelector('[aria-checked]') ?? element
  const name = (ariaLabel ?? textContent ?? '').replace(/\d+/g, '')
  return { element, state: [name, ariaChecked, ariaPressed, ariaExpanded].join() }
}
const isSameTarget = (one: TapTarget, other: TapTarget) =>
  one.element === other.element && one.state === other.state

/**
 * The last tap: its position, time (`at`) and element (`tapped`). `seen` is the element that is now in this position, and `since`
 * the time when it appeared there.
 */
const lastTap = {
  x: 0,
  y: 0,
  at: -Infinity,
  tapped: {} as TapTarget,
  seen: {} as TapTarget,
  since: -Infinity,
}
/** `ended`: time when an action last ended. `moved`: time when the rows of a list last moved. `list`: that list. */
const lastChange = { ended: -Infinity, moved: -Infinity, list: undefined as Element | undefined }
let targetTimer: ReturnType<typeof setInterval> | undefined

function updateSeenTarget() {
  const seen = tapTargetAt(document.elementFromPoint(lastTap.x, lastTap.y))
  const now = performance.now()
  if (!isSameTarget(seen, lastTap.seen)) Object.assign(lastTap, { seen, since: now })
  if (now - lastTap.at > REPEAT_TIME) clearInterval(targetTimer)
}

/**
 * Whether a tap is accidental: either the tapped element has only just appeared under the finger, or the same button was tapped
 * again right after its action had saved a change or failed.
 */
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
  if (!isOther) return at - lastChange.ended < UNREAD_TIME
  const isCostly = (target as Element).closest('.ways-to-pay')
  // Only elements that appeared after the last tap can be tapped by accident. Other buttons are tapped on purpose, even if they
  // are close together.
  return (
    at - lastTap.since <
    (isCostly ? UNREAD_PAYMENT_TIME : at - lastTap.at < UNREAD_TIME ? UNREAD_TIME : REACTION_TIME)
  )
}

function filterTap(event: MouseEvent) {
  const { clientX: x, clientY: y, timeStamp: at, detail, isTrusted, target } = event
  // While an action blocks the page, an overlay stops taps, but not key presses. So key presses are stopped here.
  if (!detail && isTrusted && isPageBlockedByLoading()) {
    event.preventDefault()
    event.stopImmediatePropagation()
    return
  }
  const { element } = lastTap.tapped
  const isHandedOn = at === lastTap.at && element instanceof HTMLLabelElement && element.control === target
  // Only real taps are checked. Clicks by the keyboard or by the app's code are always accepted. So is the second click event
  // that the browser sends when the user taps a label with an input.
  if (!detail || !isTrusted || isHandedOn) return
  const thing = tapTargetAt(target as Element)
  if (isAccidentalTap(event, thing)) {
    event.preventDefault()
    event.stopImmediatePropagation()
    // Stores when the element appeared. The time of the tap isn't enough, because the user may have read the element before
    // tapping.
    if (!isSameTarget(thing, lastTap.seen))
      Object.assign(lastTap, { x, y, seen: thing, since: Math.max(lastTap.since, lastChange.moved) })
    lastTap.at = at
  } else if (!(target as Element).querySelector('.ways-to-pay')) {
    // Stores the tap as the last one. Payment methods that have just appeared don't accept taps yet, so a tap on them hits the
    // surrounding area and isn't stored.
    Object.assign(lastTap, { x, y, at, tapped: thing, seen: thing, since: -Infinity })
    clearInterval(targetTimer)
    targetTimer = setInterval(updateSeenTarget, 50)
  }
}

/**
 * Ignores further taps on the same button for half a second. Call this after an action has saved a change, because the button can
 * look the same until the page is updated. Also call this when an error message appears, because the user has to read the message
 * before he tries again.
 */
export function ignoreRepeatedTaps(): void {
  lastChange.ended = performance.now()
}

/**
 * Ignores taps on a list for a moment. Call this when the rows have moved, because the user meant the row that was there before.
 */
export function ignoreTapsAfterRowsMoved(list: Element): void {
  Object.assign(lastChange, { list, moved: performance.now() })
}

/**
 * Ignores accidental taps. Many users tap twice, or again if nothing seems to happen. The second tap can hit something new under
 * the finger, e.g. a payment method or the next order. Such taps are ignored until the user has had time to read the new content.
 */
export function installAccidentalTapFilter(): void {
  addEventListener('click', filterTap, true)
  // A user who scrolls or types has looked at the page, so his next tap is on purpose.
  for (const deed of ['pointercancel', 'wheel', 'beforeinput'])
    addEventListener(deed, () => (lastTap.at = -Infinity), { capture: true, passive: true })
}

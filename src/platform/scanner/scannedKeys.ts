import { isWaybillNumber } from '@/common/texts'
import { toastAfterCurrent } from '../dialogs'
import { fieldSelector, searchFieldSelector } from '../textFields'

/** Milliseconds without a key press after which a scanned code has ended. */
export const PAUSE = 500
/** Maximum milliseconds between two keys of a hand-held scanner. Users press several keys in a row more slowly. */
const SCANNER_INTERVAL = 80
/** Most scanners need less than this time between two keys. Used where quick users would notice a longer time. */
const USUAL_INTERVAL = 50
/** Fields for prices and quantities. Other numbers, e.g. of phones, can be scanned. */
const amountSelector = '[inputmode=decimal], .step > input'
/** Stands for an interval that is too long for a scanner. */
const GAP = '…'
const UNKNOWN_CHAR = '\uFFFD'
/** Matches the names of keys that only change other keys. */
const modifier = /^(Shift|Control|Alt|Meta|CapsLock)/

/** Time of the last key press. */
let last = -Infinity
/** Milliseconds between the last two key presses. Infinite if only a user can have pressed them. */
let interval = Infinity
/** Place of the last key on the keyboard, until the key is released. Not set for modifiers. */
let heldKey = ''
/** The characters since the last tab, line break or pause. */
let text = ''
/** The element that received the first key of the code. */
let codeStart: HTMLElement | undefined
/** The element that received the last key. */
let lastTarget: HTMLElement | undefined
/** The value of `lastTarget` before the code. */
let oldValue = ''
/** Whether all keys are ignored until the code has ended. */
let isIgnored = false

/** Whether the last two keys are probably part of a scanned code. */
export const isCode = (): boolean => interval < SCANNER_INTERVAL

/**
 * Returns the character of a pressed key. If an input method handles the key, e.g. to make Chinese words of letters, the browser only
 * tells the key's place on the keyboard, e.g. "KeyS".
 */
function charOf({ key, code, shiftKey, ctrlKey, metaKey }: KeyboardEvent) {
  if (ctrlKey || metaKey || code.startsWith('Shift')) return ''
  if (key !== 'Process') return key.length === 1 ? key : ''
  const [, letter, digit] = /^(?:Key(.)|(?:Digit|Numpad)(\d))$/.exec(code) ?? []
  if (letter) return shiftKey ? letter : letter.toLowerCase()
  return (!shiftKey && digit) || UNKNOWN_CHAR
}

/** Compares a key with the last one to find out whether both belong to a scanned code. */
function trackKey(event: KeyboardEvent, target: HTMLElement) {
  const pause = event.timeStamp - last
  if (pause > PAUSE) text = ''
  // Scanners release each key before they press the next one. Quick users often don't.
  interval = event.repeat || heldKey ? Infinity : pause
  last = event.timeStamp
  if (!modifier.test(event.key)) heldKey = event.code
  if (!isCode()) {
    codeStart = target
    isIgnored = false
    if (text) text += GAP
  }
  if (!isCode() || target !== lastTarget) oldValue = (target as HTMLInputElement).value
  lastTarget = target
}

function releaseKey({ code }: KeyboardEvent) {
  if (code === heldKey) heldKey = ''
}

/** Returns whether `text` was scanned into an amount. */
function isScannedAmount(field: HTMLInputElement) {
  if (!field.matches(amountSelector) || text.includes(GAP) || field.value === oldValue) return false
  // A user can type a single digit and press Enter nearly at once. If the code began elsewhere, it has at least three keys.
  return interval <= (field === codeStart ? USUAL_INTERVAL : SCANNER_INTERVAL)
}

function handleKey(event: KeyboardEvent) {
  const { key, target } = event
  // Phone keyboards and password managers send events that don't name the key.
  if (!key || key === 'Unidentified' || !(target instanceof HTMLElement)) return
  // A user presses a modifier and the next key nearly at once, so the modifier only counts within a code.
  if (modifier.test(key) && event.timeStamp - last > SCANNER_INTERVAL) return
  trackKey(event, target)
  const isEnd = /^(Enter|Tab|Escape)$/.test(key)
  const field = target.matches(fieldSelector) ? (target as HTMLInputElement) : undefined
  const isMisplaced = field ? isEnd && isScannedAmount(field) : isCode()
  // The window for scanning reads codes itself.
  if ((isMisplaced || isIgnored) && !document.querySelector('dialog.scanner')) {
    event.preventDefault()
    event.stopImmediatePropagation()
    if (!isIgnored && field) {
      replaceText(field, oldValue)
      toastAfterCurrent('这里不能扫描，请先点扫码按钮')
    }
    // Some fields lose the focus when the code is complete, e.g. a customer's phone number. The last key needs no message then.
    else if (!isIgnored && !isEnd) toastAfterCurrent('请先点“扫码”或输入框，再扫描')
    isIgnored = true
    text = ''
    // A tab of the code may have moved the focus. If nothing has the focus, a field has removed it, so it stays so.
    if (target !== codeStart && target !== document.body) {
      target.blur()
      codeStart?.focus()
    }
  } else if (isEnd) {
    if (field) enterCode(field)
    text = ''
  } else text += charOf(event)
}

function replaceText(field: HTMLInputElement, text: string) {
  field.value = text
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

/**
 * If the text was scanned into a search field or a field for codes, removes everything else from the field, e.g. the last code. But if the
 * user has typed a separator after the last code in a field for codes, both codes stay. Also corrects codes that a Chinese input method
 * has changed, e.g. "SF1406…" to "舒服406…".
 */
function enterCode(field: HTMLInputElement) {
  const isAdded =
    field.matches('[data-code]') && /[,，、;；/]\s*$/.test(oldValue) && field.value.startsWith(oldValue)
  const kept = isAdded ? oldValue : ''
  const code = (kept ? text.slice(text.lastIndexOf(GAP) + 1) : text.replaceAll(GAP, '')).trim()
  // If a user types, most intervals are too long for a scanner, except in some words and short numbers.
  const isScanned = code.length >= 6 && /\d/.test(code) && text.length - code.length < code.length / 3
  if (!isScanned || !field.matches(`[data-code], ${searchFieldSelector}`)) return
  const isConverted = !isWaybillNumber(field.value) && !code.includes(UNKNOWN_CHAR)
  if (!isConverted && !field.value.includes(code)) return
  if (field.value !== kept + code) replaceText(field, kept + code)
}

/**
 * Delays the click of a button that is pressed by key, because a scanned code can begin with a line break. If the next key of the code
 * follows meanwhile, the button isn't clicked.
 */
function delayPress(event: MouseEvent) {
  const { target: button, detail, timeStamp } = event
  // Clicks with the mouse have a `detail`. If Enter submits a form, the browser clicks a button that doesn't have the focus.
  const isByKey = !detail && button instanceof HTMLElement && button === document.activeElement
  const delay = last + USUAL_INTERVAL - timeStamp
  if (!isByKey || delay <= 0) return
  event.preventDefault()
  event.stopImmediatePropagation()
  setTimeout(() => isCode() || button.click(), delay)
}

/**
 * Handles codes that a hand-held scanner types like a keyboard.
 *
 * In search fields and fields for codes, a code replaces the old text. In amounts and while no field has the focus, codes are ignored.
 * Otherwise, a customer's code of tabs, digits and line breaks could change the price, or press the button for cash payments.
 */
export function handleScannedKeys(): void {
  addEventListener('keydown', handleKey, true)
  addEventListener('keyup', releaseKey, true)
  addEventListener('click', delayPress, true)
  // Without this, `isCode` would still be true when the user taps a button long after a scanned code.
  addEventListener('pointerdown', () => (interval = Infinity), true)
}

/**
 * Ignores the keys that a hand-held scanner still types after the window for scanning has closed. A customer's QR code can contain tabs and
 * line breaks, which would otherwise press buttons of the page, e.g. the one for cash payments.
 */
export const ignoreRestOfCode = (): void => void (isIgnored = true)

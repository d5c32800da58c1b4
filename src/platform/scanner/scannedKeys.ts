import { isWaybillNumber } from '@/common/texts'
import { toastAfterCurrent } from '../dialogs'
import { fieldSelector, searchFieldSelector } from '../keyboard'

/** Milliseconds without a key press after which a scanned code has ended. */
export const PAUSE = 500
/** Maximum milliseconds between two keys of a hand-held scanner. Users press several keys in a row more slowly. */
const SCANNER_INTERVAL = 80
/** Like `SCANNER_INTERVAL`, but for amounts. Shorter, because a user can press a digit and Enter nearly at once. */
const AMOUNT_INTERVAL = 40
/** Fields for prices and quantities. */
const amountSelector = '[inputmode=decimal], .step > input'
/** Characters and other keys that a code can contain. If an input method handles a key, its name is "Process". */
const codeKeys = /^(.|Tab|Enter|Escape|Backspace|Process)$/u
/** Stands for an interval that is too long for a scanner. */
const GAP = '…'
const UNKNOWN_CHAR = '\uFFFD'

/** Time of the last key press. */
let last = -Infinity
/** Milliseconds between the last two key presses. */
let interval = Infinity
/** The characters since the last tab, line break or pause. */
let text = ''
/** Whether all keys are ignored until the code has ended. */
let isIgnored = false
/** The element that received the first key of the code. */
let start: EventTarget | null = null
/** The element that received the last key. */
let focused: EventTarget | null = null
/** The text of this element before the code. */
let oldText = ''
/** Timer that presses a button, see `delayPress`. */
let pressTimer: ReturnType<typeof setTimeout> | undefined

/** Whether the last two keys are probably part of a scanned code. */
export const isCode = (): boolean => interval <= SCANNER_INTERVAL

/**
 * Returns the character of a pressed key. If an input method handles the key, e.g. to make Chinese words of letters, the browser only
 * tells the key's place on the keyboard, e.g. "KeyS".
 */
function charOf({ key, code, shiftKey }: KeyboardEvent) {
  if (key !== 'Process') return key.length === 1 ? key : ''
  if (code.startsWith('Shift')) return ''
  const [, letter, digit] = /^(?:Key(.)|(?:Digit|Numpad)(\d))$/.exec(code) ?? []
  if (letter) return shiftKey ? letter : letter.toLowerCase()
  return (!shiftKey && digit) || UNKNOWN_CHAR
}

/** Compares the time and the element of a key with those of the last key. */
function trackKey({ target, timeStamp, repeat }: KeyboardEvent) {
  // Scanners don't hold keys down.
  interval = repeat ? PAUSE : timeStamp - last
  last = timeStamp
  if (interval > PAUSE) {
    text = ''
    isIgnored = false
  }
  if (!isCode()) {
    start = target
    if (text) text += GAP
  }
  if (!isCode() || target !== focused) oldText = (target as HTMLInputElement).value
  focused = target
}

/** Returns whether the text since the last tab, line break or pause was scanned into an amount. */
function isScannedAmount(field: HTMLInputElement) {
  if (!field.matches(amountSelector) || text.includes(GAP) || field.value === oldText) return false
  // A code that has reached the amount with a tab is long enough to be recognized with the usual interval.
  return interval <= (field === start ? AMOUNT_INTERVAL : SCANNER_INTERVAL)
}

function handleKey(event: KeyboardEvent) {
  const { key, target } = event
  // When browsers fill in a stored password, they send key events without a `key`.
  if (event.ctrlKey || event.metaKey || !codeKeys.test(key ?? '')) return
  clearTimeout(pressTimer)
  trackKey(event)
  // The window for scanning reads codes itself.
  const isScanning = document.querySelector('dialog.scanner')
  const isInField = !isScanning && target instanceof Element && target.matches(fieldSelector)
  const isEnd = key === 'Enter' || key === 'Tab'
  const isInAmount = isEnd && isInField && isScannedAmount(target as HTMLInputElement)
  const char = charOf(event)
  // Users press the space key for a button. This doesn't begin a code.
  if (char && (text || char !== ' ')) text += char
  if (!isScanning && ((isCode() && !isInField) || isInAmount || isIgnored)) {
    // Some fields lose the focus when the code is complete, e.g. a customer's phone number. The last key needs no message then.
    if (!isIgnored && (isInAmount || !isEnd)) toastAfterCurrent('请先点“扫码”或输入框，再扫描')
    isIgnored = true
    event.preventDefault()
    event.stopImmediatePropagation()
    if (isInAmount) replaceText(target as HTMLInputElement, oldText)
    // A tab of the code may have moved the focus. If a field has removed the focus itself, it doesn't get it back.
    if (target !== document.body) (start as HTMLElement).focus()
  } else if (isEnd) {
    enterCode(target as HTMLInputElement)
    text = ''
  }
}

function replaceText(field: HTMLInputElement, text: string) {
  field.value = text
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

/**
 * If the text was scanned into a search field or a field for codes, removes everything else from the field, e.g. the last code. Also
 * corrects codes that a Chinese input method has changed, e.g. "SF1406…" to "舒服406…".
 */
function enterCode(field: HTMLInputElement) {
  const code = text.replaceAll(GAP, '')
  // If a user types, most intervals are too long for a scanner, except in some words and short numbers.
  const isScanned = code.length >= 6 && /\d/.test(code) && text.length - code.length < code.length / 3
  if (!isScanned || !field.matches(`[data-code], ${searchFieldSelector}`) || field.value === code) return
  const isConverted = !isWaybillNumber(field.value) && !code.includes(UNKNOWN_CHAR)
  if (!isConverted && !field.value.includes(code)) return
  replaceText(field, code)
}

/**
 * Waits before a key presses a button, because a scanned code can begin with a line break. In this case, the next key of the code
 * follows meanwhile, and the button isn't pressed.
 */
function delayPress(event: MouseEvent) {
  const button = event.target as HTMLElement
  const isByKey = event.isTrusted && !event.detail && button === focused
  if (!isByKey || button.matches(fieldSelector)) return
  event.preventDefault()
  event.stopImmediatePropagation()
  pressTimer = setTimeout(() => button.click(), SCANNER_INTERVAL)
}

/**
 * Handles codes that a hand-held scanner types like a keyboard.
 *
 * In search fields and fields for codes, a code replaces the old text. In amounts and while no field has the focus, codes are ignored.
 * Otherwise, a customer's code of tabs, digits and line breaks could change the price, or press the button for cash payments.
 */
export function handleScannedKeys(): void {
  addEventListener('keydown', handleKey, true)
  addEventListener('click', delayPress, true)
}

/**
 * Ignores the keys that a hand-held scanner still types after the window for scanning has closed. A customer's QR code can contain tabs and
 * line breaks, which would otherwise press buttons of the page, e.g. the one for cash payments.
 */
export const ignoreRestOfCode = (): void => void (isIgnored = true)

import { isWaybillNumber } from '@/common/texts'
import { toastAfterCurrent } from '../dialogs'
import { fieldSelector, searchFieldSelector } from '../keyboard'

/** Milliseconds without a key press after which a scanned code has ended. */
export const PAUSE = 500
/** Maximum milliseconds between two keys of a hand-held scanner. Users press several keys in a row more slowly. */
const SCANNER_INTERVAL = 80
/** Stands for an interval that is too long for a scanner. */
const GAP = '…'
const UNKNOWN_CHAR = '\uFFFD'

/** Time of the last key press. */
let last = -Infinity
/** The characters since the last tab, line break or pause. */
let text = ''
/** Whether the last keys are probably part of a scanned code. */
export let isCode = false
/** Whether all keys are ignored until the code has ended. */
let isIgnored = false

/**
 * Returns the character of a pressed key. If an input method handles the key, e.g. to make Chinese words of letters, the browser only
 * tells the key's place on the keyboard, e.g. "KeyS".
 */
function charOf({ key, code, shiftKey }: KeyboardEvent) {
  // Browsers send key events without a `key` when they fill in a stored password.
  if (!key) return ''
  if (key !== 'Process') return key.length === 1 ? key : ''
  if (code.startsWith('Shift')) return ''
  const [, letter, digit] = /^(?:Key(.)|(?:Digit|Numpad)(\d))$/.exec(code) ?? []
  if (letter) return shiftKey ? letter : letter.toLowerCase()
  return (!shiftKey && digit) || UNKNOWN_CHAR
}

function handleKey(event: KeyboardEvent) {
  const { key, target, timeStamp, repeat } = event
  if (event.ctrlKey || event.metaKey) return
  // The window for scanning reads codes itself.
  const isScanning = document.querySelector('dialog.scanner')
  const isInField = !isScanning && target instanceof Element && target.matches(fieldSelector)
  // Scanners don't hold keys down.
  const pause = repeat ? PAUSE : timeStamp - last
  last = timeStamp
  if (pause > PAUSE) {
    text = ''
    isIgnored = false
  }
  if (pause > SCANNER_INTERVAL) {
    isCode = false
    if (text) text += GAP
  }
  const isStray = isCode && !isInField
  const char = charOf(event)
  // Users press the space key for a button. This doesn't begin a code.
  if (char && (text || char !== ' ')) {
    text += char
    isCode = true
  }
  const isEnd = key === 'Enter' || key === 'Tab'
  if (!isScanning && (isStray || isIgnored)) {
    // Some fields lose the focus when the code is complete, e.g. a customer's phone number. The last key needs no message then.
    if (!isIgnored && !isEnd) toastAfterCurrent('请先点“扫码”或输入框，再扫描')
    isIgnored = true
    event.preventDefault()
    event.stopImmediatePropagation()
  } else if (isEnd) {
    enterCode(target as HTMLInputElement)
    text = ''
  }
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
  field.value = code
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

/**
 * Handles codes that a hand-held scanner types like a keyboard.
 *
 * In search fields and fields for codes, a code replaces the old text. While no field has the focus, codes are ignored from their second
 * key on. Otherwise, the Enter key at their end would press the button that the user has clicked last, e.g. add the same product once
 * more.
 */
export const handleScannedKeys = (): void => addEventListener('keydown', handleKey, true)

/**
 * Ignores the keys that a hand-held scanner still types after the window for scanning has closed. A customer's QR code can contain tabs and
 * line breaks, which would otherwise press buttons of the page, e.g. the one for cash payments.
 */
export const ignoreRestOfCode = (): void => void (isIgnored = true)

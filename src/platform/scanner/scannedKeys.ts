import { toastAfterCurrent } from '../dialogs'
import { fieldSelector, searchFieldSelector } from '../keyboard'

/** Milliseconds without a key press after which a scanned code has ended. */
export const PAUSE = 500
/** Maximum milliseconds between two keys of a hand-held scanner. Users press several keys in a row more slowly. */
const SCANNER_INTERVAL = 80
/** Stands for a pause in which a scanner would have typed the next key. */
const GAP = '…'
const UNKNOWN_CHAR = '\uFFFD'

/** Time of the last key press. */
let last = -Infinity
/** The characters since the last tab, line break or long pause. */
let text = ''
/** Whether the last keys are probably part of a scanned code. */
export let isCode = false
/** Whether all keys are ignored until the code has ended. */
let isIgnored = false

/**
 * Returns the character of a pressed key. If an input method handles the key, e.g. to make Chinese words of letters, the browser only
 * tells the key's place on the keyboard, e.g. "KeyS".
 */
function charOf({ key = '', code, shiftKey, altKey }: KeyboardEvent) {
  // With the Alt key, some scanners type the number of each character instead of the character.
  if (key.length === 1) return altKey ? UNKNOWN_CHAR : key
  if (key !== 'Process' || code.startsWith('Shift')) return ''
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
  const pause = timeStamp - last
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
  // Users press the space key for a button, and hold keys down. This doesn't begin a code.
  if (char && (text || (char !== ' ' && !repeat))) {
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
    // Only a scanner types six digits without a longer pause. Some users type words and short numbers as fast.
    if (/\d{6}/.test(text) && !text.includes(UNKNOWN_CHAR))
      enterCode(target as HTMLInputElement, text.replaceAll(GAP, ''))
    text = ''
  }
}

/**
 * Replaces the text of a search field or a field for codes with the scanned code. Otherwise, the last code would stay in front of it,
 * and a Chinese input method would change "SF1406…" to "舒服406…".
 */
function enterCode(field: HTMLInputElement, code: string) {
  if (!field.matches(`[data-code], ${searchFieldSelector}`) || field.value === code) return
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

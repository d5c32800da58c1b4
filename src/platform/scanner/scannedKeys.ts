import { toastAfterCurrent } from '../dialogs'
import { fieldSelector } from '../keyboard'

/** Milliseconds without a key press after which a scanned code has ended. */
export const PAUSE = 500
/** Maximum milliseconds between two keys of a hand-held scanner. Most users press keys more slowly. */
const SCANNER_INTERVAL = 100
/** Milliseconds between two keys that only a scanner reaches. */
const FAST_INTERVAL = 50
/** Minimum length of a slowly scanned code in a field. Some users type shorter texts as fast as a slow scanner, e.g. amounts. */
const MIN_LENGTH = 6
/** Fields for codes, and search fields. */
const codeFieldSelector = '[data-code], .search > input'

/** Time of the last key press. */
let last = -Infinity
/** The characters since the last tab, line break or pause. */
let text = ''
/** Whether the last keys are probably part of a scanned code. */
export let isCode = false
/** Whether all keys are ignored until the code has ended. */
let isIgnored = false

function handleKey(event: KeyboardEvent) {
  // Browsers send key events without a `key` when they fill in a stored password.
  const { key = '', target, timeStamp, repeat } = event
  if (event.ctrlKey || event.metaKey) return
  // The window for scanning reads codes itself.
  const isScanning = document.querySelector('dialog.scanner')
  const isInField = !isScanning && target instanceof Element && target.matches(fieldSelector)
  const pause = timeStamp - last
  last = timeStamp
  if (pause > PAUSE) isIgnored = false
  if (pause > SCANNER_INTERVAL) {
    isCode = false
    text = ''
  } else if (text && (pause < FAST_INTERVAL || text.length >= MIN_LENGTH)) isCode = true
  const isStray = isCode && !isInField
  // Keys that an input method handles are called "Process". Their characters are unknown.
  const char = key === 'Process' ? '?' : key
  // Users press the space key for a button, and hold keys down. This doesn't begin a code.
  if (char.length === 1 && (text || (char !== ' ' && !repeat))) {
    text += char
    if (!isInField) isCode = true
  }
  if (isScanning) return
  if (isStray || isIgnored) {
    if (!isIgnored) toastAfterCurrent('请先点“扫码”或输入框，再扫描')
    isIgnored = true
    event.preventDefault()
    event.stopImmediatePropagation()
  } else if (/^(Enter|Tab)$/.test(key)) {
    if (isCode && text.length >= MIN_LENGTH) removeOldText(target as HTMLInputElement, text)
    text = ''
  }
}

/** Removes the text that a field contained before the code was scanned, e.g. the last order number. */
function removeOldText(field: HTMLInputElement, code: string) {
  if (!field.matches(codeFieldSelector) || field.value === code || !field.value.includes(code)) return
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

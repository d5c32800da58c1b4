import { toastAfterCurrent } from '../dialogs'
import { fieldSelector } from '../keyboard'

/** Milliseconds without a key press after which a scanned code has ended. */
export const PAUSE = 500
/**
 * Maximum milliseconds between two keys of a hand-held scanner. Users press keys more slowly. In fields, the limit is lower, because some
 * users type amounts nearly as fast as slow scanners.
 */
const SCANNER_INTERVAL = 100
const SCANNER_INTERVAL_IN_FIELD = 50
/** Minimum length of a code that replaces the text of a field. Some users type shorter texts as fast as a scanner. */
const MIN_LENGTH = 6
/** Fields for codes, and search fields. */
const codeFieldSelector = '[data-code], .search > input'

/** Time of the last key press. */
let last = -Infinity
/** Whether the last keys can be part of a scanned code: they include a character, and followed each other quickly. */
export let isCode = false
/** The characters of the code since its last tab or line break. */
let code = ''
/** Whether all keys are ignored until the code has ended. */
let isIgnored = false

function handleKey(event: KeyboardEvent) {
  // Browsers send key events without a `key` when they fill in a stored password.
  const { key = '', target, timeStamp, repeat } = event
  if (event.ctrlKey || event.metaKey) return
  const isInField = target instanceof Element && target.matches(fieldSelector)
  const pause = timeStamp - last
  last = timeStamp
  if (pause > PAUSE) isIgnored = false
  if (pause > (isInField ? SCANNER_INTERVAL_IN_FIELD : SCANNER_INTERVAL)) {
    isCode = false
    code = ''
  }
  const isStray = isCode && !isInField
  // Repeated keys can't begin a code, because the user is holding the key down. Keys that an input method handles are called "Process".
  // With this word, the code differs from the text of the field, so the field isn't changed.
  if ((key.length === 1 || key === 'Process') && (isCode || !repeat)) {
    isCode = true
    code += key
  }
  // The window for scanning reads codes itself.
  if (document.querySelector('dialog.scanner')) return
  if (isStray || isIgnored) {
    if (!isIgnored) toastAfterCurrent('请先点“扫码”或输入框，再扫描')
    isIgnored = true
    event.preventDefault()
    event.stopImmediatePropagation()
  } else if (/^(Enter|Tab)$/.test(key)) {
    if (code.length >= MIN_LENGTH) removeOldText(target as HTMLInputElement)
    code = ''
  }
}

/** Removes the text that a field contained before the code was scanned, e.g. the last order number. */
function removeOldText(field: HTMLInputElement) {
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

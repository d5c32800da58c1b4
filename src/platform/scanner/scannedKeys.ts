import { toastAfterCurrent } from '../dialogs'
import { fieldSelector } from '../keyboard'

/** Milliseconds without a key press after which a scanned code has ended. */
export const PAUSE = 500
/** Maximum milliseconds between two keys of a hand-held scanner. Users press keys more slowly. */
const SCANNER_INTERVAL = 50
/** Minimum length of a code that replaces the text of a field. Some users type shorter texts as fast as a scanner. */
const MIN_LENGTH = 6
/** Fields for codes and search bars. */
const codeFieldSelector = '[data-code], .search > input'

/** Time of the last key press. */
let last = -Infinity
/** The last characters that were typed as fast as by a scanner. */
let code = ''
/** Whether all keys are ignored until the code has ended. */
let isIgnored = false

/** Whether a hand-held scanner is probably typing a code at the moment. */
export const isScannerTyping = (): boolean => Boolean(code)

function handleKey(event: KeyboardEvent) {
  const { key, target, timeStamp, repeat } = event
  if (event.altKey || event.ctrlKey || event.metaKey) return
  const pause = timeStamp - last
  last = timeStamp
  if (pause > PAUSE) isIgnored = false
  if (pause > SCANNER_INTERVAL) code = ''
  const isStray = code && !(target as Element).matches(fieldSelector)
  // A key that the user holds down is no code.
  if (key.length === 1 && (code || !repeat)) code += key
  // The scanner window reads codes itself.
  if (document.querySelector('dialog.scanner')) return
  if (isStray || isIgnored) {
    if (!isIgnored) toastAfterCurrent('请先点“扫码”或输入框，再扫描')
    isIgnored = true
    event.preventDefault()
    event.stopImmediatePropagation()
  } else if (key === 'Enter' && code.length >= MIN_LENGTH) replaceText(target as HTMLInputElement)
}

/** Removes the text that a field contained before the code was scanned, e.g. the last order number. */
function replaceText(field: HTMLInputElement) {
  if (!field.matches(codeFieldSelector) || field.value === code) return
  field.value = code
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

/**
 * Handles codes that a hand-held scanner types like a keyboard.
 *
 * While no field has the focus, codes are ignored. Otherwise, the Enter key at the end of a code would press the button that the user
 * has clicked last, e.g. add the same product once more.
 */
export const handleScannedKeys = (): void => addEventListener('keydown', handleKey, true)

/**
 * Ignores the keys that a hand-held scanner still types after the scanner window has closed. A customer's QR code can contain tabs and
 * line breaks, which would otherwise press buttons of the page, e.g. the one for cash payments.
 */
export const ignoreRestOfCode = (): void => void (isIgnored = true)

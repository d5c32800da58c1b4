import { toastAfterCurrent } from '../dialogs'
import { fieldSelector } from '../keyboard'

/** Milliseconds without a key press after which a scanned code has ended. */
export const PAUSE = 500
/** Maximum milliseconds between two keys of a hand-held scanner. Users press keys more slowly. */
const SCANNER_INTERVAL = 100

/** Time of the last key press. */
let last = -Infinity
/** Whether the last keys were pressed as fast as by a scanner and include a character. */
export let isCode = false
/** Whether all keys are ignored until the code has ended. */
let isIgnored = false

function filterKey(event: KeyboardEvent) {
  const { key, target, timeStamp, repeat } = event
  if (event.altKey || event.ctrlKey || event.metaKey) return
  const pause = timeStamp - last
  last = timeStamp
  if (pause > PAUSE) isIgnored = false
  if (pause > SCANNER_INTERVAL) isCode = false
  const isStray = isCode && !(target as Element).matches(fieldSelector)
  isCode ||= key.length === 1 && !repeat
  // The scanner window reads codes itself.
  if (!(isStray || isIgnored) || document.querySelector('dialog.scanner')) return
  if (!isIgnored) toastAfterCurrent('请先点“扫码”或输入框，再扫描')
  isIgnored = true
  event.preventDefault()
  event.stopImmediatePropagation()
}

/**
 * Ignores codes that a hand-held scanner types while no field has the focus. The Enter key at the end of a code would press the
 * button that the user has clicked last, e.g. add the same product once more.
 */
export const ignoreStrayCodes = (): void => addEventListener('keydown', filterKey, true)

/**
 * Ignores the keys that a hand-held scanner still types after the scanner window has closed. A customer's QR code can contain tabs and
 * line breaks, which would otherwise press buttons of the page, e.g. the one for cash payments.
 */
export const ignoreRestOfCode = (): void => void (isIgnored = true)

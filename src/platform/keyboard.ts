import { isCode } from './scanner/scannedKeys'
import { hasMouse } from './system'
import { fieldSelector } from './textFields'

/**
 * Scrolls the focused field into view when the phone's keyboard opens and the window gets lower. When the keyboard closes, the page stays
 * where the user has scrolled it.
 */
export function keepFocusedFieldVisible(): void {
  let height = innerHeight
  addEventListener('resize', () => {
    const isLower = innerHeight < height
    height = innerHeight
    const field = document.activeElement
    if (isLower && field?.matches(fieldSelector))
      (field.closest('.row') ?? field).scrollIntoView({ block: 'nearest' })
  })
}

/**
 * Closes the phone's keyboard when the user taps its key "完成". After a scanned code, the field keeps the focus for the next one. Forms
 * handle the key themselves, e.g. by sending a message.
 */
export function closeKeyboardWhenDone(): void {
  // Unlike `keydown`, this event isn't sent if the key only ends the composition of a Chinese word.
  addEventListener('keypress', ({ key, target: field }) => {
    const isDone = key === 'Enter' && field instanceof HTMLInputElement && !field.form
    if (isDone && !hasMouse && !isCode()) field.blur()
  })
}

/**
 * Removes the focus from the active field, so that its text is saved. On some phones, an editor keeps the focus when the user
 * taps a button, and its last words would be lost.
 */
export function blurActiveField(): void {
  document.querySelector<HTMLElement>(`:is(${fieldSelector}):focus`)?.blur()
}

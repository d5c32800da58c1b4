import { toast } from '../dialogs'
import { amountFieldSelector } from '../keyboard'

/** Maximum length of numbers that a click selects. Longer numbers are e.g. bank accounts, in which users correct single digits. */
const MAX_SELECTED_LENGTH = 10

const isNumberField = (field: EventTarget | null): field is HTMLInputElement =>
  field instanceof HTMLInputElement && field.matches(amountFieldSelector)

/**
 * Selects an amount or a quantity when the user clicks into the field, so that the next typed number replaces it. Further clicks move the
 * cursor as usual.
 */
export function selectNumbersOnClick(): void {
  let lastFocused: Element | null = null
  addEventListener('mousedown', () => (lastFocused = document.activeElement), true)
  addEventListener('click', ({ target: field }) => {
    if (!isNumberField(field) || field === lastFocused || field.value.length > MAX_SELECTED_LENGTH) return
    // Keeps a part of the number selected if the user has selected it with the mouse.
    if (field.selectionStart === field.selectionEnd) field.select()
  })
}

/** Refuses text from several cells of a spreadsheet, because the field would join their digits into one number. */
export const refusePastedCells = (): void =>
  addEventListener('paste', (event) => {
    const text = event.clipboardData?.getData('text') ?? ''
    if (!isNumberField(event.target) || !/\S[\t\r\n]+\S/.test(text)) return
    event.preventDefault()
    toast('这里只能粘贴一个数字')
  })

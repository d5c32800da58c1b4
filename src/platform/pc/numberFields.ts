import { amountFieldSelector, searchFieldSelector } from '../textFields'

/** Maximum length of whole numbers that a click selects. In longer numbers, e.g. bank accounts, users correct single digits. */
const MAX_SELECTED_LENGTH = 10

const isNumberField = (field: EventTarget | null): field is HTMLInputElement =>
  field instanceof HTMLInputElement && field.matches(amountFieldSelector)

/** Returns whether the next text usually replaces the old text of a field. This applies to amounts, short numbers and search texts. */
const isUsuallyReplaced = (field: EventTarget | null): field is HTMLInputElement =>
  field instanceof HTMLInputElement &&
  (field.matches(`[inputmode=decimal], ${searchFieldSelector}`) ||
    (isNumberField(field) && field.value.length <= MAX_SELECTED_LENGTH))

/**
 * Selects the old amount, number or search text when the user clicks into its field or on its label, so that the next text replaces it.
 * Further clicks move the cursor as usual, until the user presses Enter or leaves the field.
 */
export function selectOldTextOnClick(): void {
  /** The active field if the user has already clicked or typed in it. */
  let used: EventTarget | null = null
  addEventListener('input', ({ target }) => (used = target))
  addEventListener('focusout', () => (used = null))
  addEventListener('keydown', ({ key }) => key === 'Enter' && (used = null))
  addEventListener('mousedown', ({ target: field }) => {
    // If an old selection is clicked, Chromium places the cursor after the click event, and would remove the new selection.
    if (field !== used && isUsuallyReplaced(field)) getSelection()?.removeAllRanges()
  })
  function select({ target: field }: Event) {
    if (field === used || !isUsuallyReplaced(field)) return
    used = field
    // If the user has selected a part of the text with the mouse, this part stays selected.
    if (field.selectionStart === field.selectionEnd) field.select()
  }
  addEventListener('click', select)
  // The user may paste a text with the context menu.
  addEventListener('contextmenu', select)
}

import { validateMobile, withoutSpaces } from '@/common/texts'

const fieldSelector = 'input, textarea, [contenteditable]'

const isTextField = (element: EventTarget | null) =>
  element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement

/** Scrolls the focused input into view when the phone's keyboard opens and the window gets smaller. */
export const keepFocusedFieldVisible = () =>
  addEventListener('resize', () => {
    const field = document.activeElement
    if (field?.matches(fieldSelector)) (field.closest('.row') ?? field).scrollIntoView({ block: 'nearest' })
  })

/**
 * Removes the spaces from phone numbers in all inputs, because phones copy these numbers with spaces: "138 1245 0407". Fields with
 * the attribute `data-code` never contain spaces.
 */
export const removeSpacesFromNumbers = () =>
  addEventListener(
    'input',
    (event) => {
      const field = event.target
      if (!isTextField(field) || (event as InputEvent).isComposing) return
      const number = withoutSpaces(field.value)
      const takesPhones = field.matches('[inputmode=tel], [type=tel]')
      const isPhone =
        field instanceof HTMLInputElement &&
        (validateMobile(number) || (takesPhones && /^[\d+-]*$/.test(number)))
      if (!(isPhone || 'code' in field.dataset) || number === field.value) return
      const cursor = withoutSpaces(field.value.slice(0, field.selectionStart ?? undefined)).length
      field.value = number
      field.setSelectionRange(cursor, cursor)
    },
    true,
  )

/** Clears inputs that contain only spaces, so that forms don't save the spaces, e.g. as a name. */
export const clearBlankFieldsOnChange = (): void =>
  addEventListener(
    'change',
    ({ target: field }) => {
      if (!isTextField(field)) return
      if (field.type === 'password' || !field.value || field.value.trim()) return
      field.value = ''
      field.dispatchEvent(new Event('input', { bubbles: true }))
    },
    true,
  )

/**
 * Removes the focus from the active field, so that its text is saved. On some phones, an editor keeps the focus when the user
 * taps a button, and its last words would be lost.
 */
export function blurActiveField(): void {
  document.querySelector<HTMLElement>(`:is(${fieldSelector}):focus`)?.blur()
}

import { validateMobile, withoutSpaces } from '@/common/texts'

const fieldSelector = 'input, textarea, [contenteditable]'

/** The window gets lower when the phone's keyboard rises. What is being typed in comes back into sight then. */
export const keepFocusedFieldVisible = () =>
  addEventListener('resize', () => {
    const field = document.activeElement
    if (field?.matches(fieldSelector)) (field.closest('.row') ?? field).scrollIntoView({ block: 'nearest' })
  })

/** Phones copy phone numbers in groups: "138 1245 0407". Before a page hears of one, in a form or a search, its gaps go. */
export const removeSpacesFromPhoneNumbers = () =>
  addEventListener(
    'input',
    (event) => {
      const field = event.target
      if (!(field instanceof HTMLInputElement) || (event as InputEvent).isComposing) return
      const number = withoutSpaces(field.value)
      const takesPhones = field.matches('[inputmode=tel], [type=tel]')
      const isPhone = validateMobile(number) || (takesPhones && /^[\d+-]*$/.test(number))
      if (!isPhone || number === field.value) return
      const cursor = withoutSpaces(field.value.slice(0, field.selectionStart ?? undefined)).length
      field.value = number
      field.setSelectionRange(cursor, cursor)
    },
    true,
  )

/** Blanks alone say nothing: in a form they would count as a name, and take the place of the stored one. */
export const clearBlankFieldsOnChange = (): void =>
  addEventListener(
    'change',
    ({ target: field }) => {
      if (!(field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement)) return
      if (field.type === 'password' || !field.value || field.value.trim()) return
      field.value = ''
      field.dispatchEvent(new Event('input', { bubbles: true }))
    },
    true,
  )

/** On some phones an editor keeps the cursor, and its last words, while a button is tapped. */
export function blurActiveField(): void {
  document.querySelector<HTMLElement>(`:is(${fieldSelector}):focus`)?.blur()
}

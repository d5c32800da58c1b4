import { validateMobile, withoutSpaces } from '@/common/texts'

export const fieldSelector = 'input, textarea, [contenteditable]'

const isTextField = (element: EventTarget | null) =>
  element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement

/** Scrolls the focused input into view when the phone's keyboard opens and the window gets smaller. */
export const keepFocusedFieldVisible = () =>
  addEventListener('resize', () => {
    const field = document.activeElement
    if (field?.matches(fieldSelector)) (field.closest('.row') ?? field).scrollIntoView({ block: 'nearest' })
  })

export const amountFieldSelector = '[inputmode=numeric], [inputmode=decimal]'
export const searchFieldSelector = '.search > input'
const numberFieldSelector = `${amountFieldSelector}, [inputmode=tel], [type=tel], ${searchFieldSelector}`

const toHalfWidth = (typed: string) => typed.normalize('NFKC')
const cleanNumber = (typed: string) => withoutSpaces(toHalfWidth(typed))
/** Also corrects amounts from spreadsheets, chats and Chinese keyboards: "￥1,280.00" to "1280.00", "12。5" to "12.5". */
function cleanAmount(typed: string) {
  const amount = cleanNumber(typed).replace(/^¥/, '').replace('。', '.')
  return /^\d+(,\d{3})+(\.\d*)?$/.test(amount) ? amount.replaceAll(',', '') : amount
}
/** Also removes the country code and hyphens, which phones add to mobile numbers in contacts: "+86 138-1245-0407". */
const cleanMobile = (typed: string) => cleanNumber(typed).replace(/^\(?\+86\)?|\p{Pd}/gu, '')

function cleanerOf(field: Element) {
  // Keeps spaces, because the user may go on typing, e.g. "500 ml".
  if (field.matches(searchFieldSelector)) return toHalfWidth
  return field.matches(amountFieldSelector) ? cleanAmount : cleanNumber
}

/**
 * Corrects numbers while the user types or pastes them. Phones copy numbers with spaces ("138 1245 0407"), and Chinese keyboards
 * write full-width digits ("１２"). Fields with the attribute `data-code` are always corrected, e.g. "SF 1001" to "SF1001".
 */
export function correctTypedNumbers(): void {
  function correct(event: Event) {
    const field = event.target
    if (!isTextField(field) || (event as InputEvent).isComposing) return
    const isMobile = field instanceof HTMLInputElement && validateMobile(cleanMobile(field.value))
    const clean = isMobile ? cleanMobile : cleanerOf(field)
    const code = clean(field.value)
    const isNumber = field.matches(numberFieldSelector) && /^[\d.+-]*$/.test(code)
    if (code === field.value || !(isMobile || isNumber || 'code' in field.dataset)) return
    const cursor = clean(field.value.slice(0, field.selectionStart ?? undefined)).length
    field.value = code
    field.setSelectionRange(cursor, cursor)
  }
  addEventListener('input', correct, true)
  // Events during a composition are ignored, so the text is corrected at its end.
  addEventListener('compositionend', correct, true)
}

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

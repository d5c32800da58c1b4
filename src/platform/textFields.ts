import { findOnlyCode, isBarcodeText, toSingleLine, validateMobile, withoutSpaces } from '@/common/texts'
import { toast } from './dialogs'

export const fieldSelector = 'input, textarea, [contenteditable]'
export const amountFieldSelector = '[inputmode=numeric], [inputmode=decimal]'
export const searchFieldSelector = '.search > input'

const isTextField = (element: EventTarget | null) =>
  element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement

const toHalfWidth = (text: string) => text.normalize('NFKC')
const cleanCode = (text: string) => withoutSpaces(toHalfWidth(text))

/** Returns the corrected text if it is a number. Otherwise, the user has entered words, which stay as they are. */
const ifNumber = (corrected: string, text: string) => (/^[\d.+-]*$/.test(corrected) ? corrected : text)

function cleanAmount(text: string) {
  const amount = cleanCode(text).replace(/^¥/, '').replace('。', '.')
  return ifNumber(/^\d+(,\d{3})+(\.\d*)?$/.test(amount) ? amount.replaceAll(',', '') : amount, text)
}

/** Removes the country code, spaces and hyphens of a mobile number. Other texts stay the same. */
function cleanMobile(text: string) {
  // A hyphen at the end stays, because an extension can follow: "13812450407-8001".
  const mobile = cleanCode(text).replace(/^\(?\+86\)?|\p{Pd}(?=\d)/gu, '')
  return validateMobile(mobile) ? mobile : text
}

function cleanPhone(text: string) {
  const number = cleanMobile(text)
  return ifNumber(cleanCode(number), number)
}

/** Returns the waybill or other number in a text if there is only one. */
function findCode(text: string) {
  // A Chinese input method may have changed the first characters, e.g. from "SF1406123456789" to "舒服406123456789".
  if (/^\p{Script=Han}+\d+$/u.test(cleanCode(text))) return text
  // Spaces are removed from codes, so two codes need another separator.
  return findOnlyCode(text, 12) ?? text.replace(/(\w{12})\s+(?=\w{12})/g, '$1、')
}

/** Returns the mobile number in a text if there is only one. */
function findMobile(text: string) {
  const pattern = /(?:^|[^\d\p{Pd}]|\+86)(1[3-9]\d(?:[\s\p{Pd}]?\d{4}){2})(?![\d\p{Pd}])/gu
  const mobiles = [...toHalfWidth(text).matchAll(pattern)]
  return mobiles.length === 1 ? cleanMobile(mobiles[0]![1]!) : text
}

/**
 * Returns the text to search for: "订单编号：2139 4361 8290" contains the number "213943618290", and voice input adds the full stop of
 * "香蕉。".
 */
export function findSearchText(text: string): string {
  if (isBarcodeText(text)) return text
  const joined = cleanPhone(text).replace(/(\d)\s+(?=\d{4}(?!\d))/g, '$1')
  return findOnlyCode(joined, 11) ?? text.replace(/[。，]$/, '')
}

const keep = (text: string) => text

interface TextRule {
  /** Selector of the fields. If several rules match a field, the first one applies. */
  fields: string
  /** Corrects the text while the user types. Only changes the form of characters, because the text isn't complete yet. */
  typed: (text: string) => string
  /** Returns the part that the field needs of a text that arrives as a whole: pasted, dictated or suggested by the keyboard. */
  pasted: (text: string) => string
}

/** What text fields do with the user's text. */
export const textRules = {
  // Typed: "ＳＦ 1001" becomes "SF1001".
  // Pasted: "您的快件SF1406123456789已由客户签收" becomes "SF1406123456789". Several numbers stay, and "张师傅13812450407下午送", too.
  code: {
    fields: '[data-code]',
    typed: cleanCode,
    pasted: findCode,
  },
  // Typed: "１２。５" becomes "12.5", and "￥1,280.00" becomes "1280.00".
  // Pasted: like phone numbers, because some number fields are for phone numbers. `refuseSeveralAmounts` refuses several amounts.
  amount: { fields: amountFieldSelector, typed: cleanAmount, pasted: findMobile },
  // Typed: "+86 138-1370-7155" becomes "13813707155".
  // Pasted: "何俊杰 13813707155" becomes "13813707155".
  phone: { fields: '[inputmode=tel], [type=tel]', typed: cleanPhone, pasted: findMobile },
  // Typed: "５００" becomes "500". Spaces stay, because words can follow: "500 ml".
  // Pasted: "+86 138-1370-7155" becomes "13813707155". `SearchBar` also calls `findSearchText` when the search starts.
  search: {
    fields: searchFieldSelector,
    typed: (text) => ifNumber(toHalfWidth(text), text),
    pasted: cleanMobile,
  },
  // Typed: stays, also with spaces.
  // Pasted: without spaces at both ends, which the user can't see between the dots.
  password: { fields: '[autocomplete$=password]', typed: keep, pasted: (text) => text.trim() },
  // Typed: stays.
  // Pasted: "+86 138-1370-7155" becomes "13813707155", and the tabs of spreadsheets become spaces.
  other: {
    fields: 'input',
    typed: keep,
    pasted: (text) => cleanMobile(toSingleLine(text)),
  },
} satisfies Record<string, TextRule>

/** Corrects texts in all text fields as `textRules` says. */
export function correctTexts(): void {
  function correct(event: Event) {
    const { target: field, data, isComposing } = event as InputEvent
    if (!isTextField(field) || isComposing) return
    const rule = Object.values(textRules).find(({ fields }) => field.matches(fields))
    if (!rule) return
    // Typed characters arrive one by one.
    const isPasted = data && data.length > 1
    const text = rule.typed(isPasted ? field.value.replace(data, () => rule.pasted(data)) : field.value)
    if (text === field.value) return
    const cursor = text.length - (field.value.length - (field.selectionEnd ?? 0))
    field.value = text
    field.setSelectionRange(cursor, cursor)
  }
  addEventListener('input', correct, true)
  // Events during a composition are ignored, so the text is corrected at its end.
  addEventListener('compositionend', correct, true)
}

/** Refuses a text with several cells of a spreadsheet in fields for amounts, because their digits would be joined to one number. */
export const refuseSeveralAmounts = (): void =>
  addEventListener('paste', (event) => {
    const text = event.clipboardData?.getData('text') ?? ''
    const isAmountField = event.target instanceof Element && event.target.matches(amountFieldSelector)
    if (!isAmountField || !/[\t\r\n]/.test(text.trim())) return
    event.preventDefault()
    toast('这里只能粘贴一个数字')
  })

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

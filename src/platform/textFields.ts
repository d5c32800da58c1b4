import { findLongNumbers, isBarcodeText, toSingleLine, validateMobile, withoutSpaces } from '@/common/texts'
import { toast } from './dialogs'

export const fieldSelector = 'input, textarea, [contenteditable]'
export const amountFieldSelector = '[inputmode=numeric], [inputmode=decimal]'
export const searchFieldSelector = '.search > input'

const toHalfWidth = (text: string) => text.normalize('NFKC')
const cleanCode = (text: string) => withoutSpaces(toHalfWidth(text))

/** Returns the corrected text if it is a number. Otherwise returns the original text, because it can be a word. */
const numberOr = (text: string, corrected: string) => (/^[\d.+-]*$/.test(corrected) ? corrected : text)

function cleanAmount(text: string) {
  const amount = cleanCode(text).replace(/^¥/, '').replace('。', '.')
  const isGrouped = /^\d+(,\d{3})+(\.\d*)?$/.test(amount)
  return numberOr(text, isGrouped ? amount.replaceAll(',', '') : amount)
}

/** Removes the country code, spaces and hyphens of a mobile number. Returns other texts unchanged. */
function cleanMobile(text: string) {
  // A hyphen at the end stays, so that the user can add an extension: "13812450407-8001".
  const mobile = cleanCode(text).replace(/^\(?\+86\)?|\p{Pd}(?=\d)/gu, '')
  return validateMobile(mobile) ? mobile : text
}

const cleanDigits = (text: string) => cleanAmount(cleanMobile(text))

function cleanPhone(text: string) {
  const number = cleanMobile(text)
  return numberOr(number, cleanCode(number))
}

function cleanSearch(text: string) {
  const number = cleanMobile(text)
  return numberOr(number, toHalfWidth(number))
}

/** Returns the only mobile number in a text. If there are several or none, returns the whole text. */
function findMobile(text: string) {
  // The end of the pattern excludes numbers with an extension, e.g. "13812450407转8001". Without it, they reach somebody else.
  const pattern = /(?:^|[^\d\p{Pd}])(1[3-9]\d(?:[\s\p{Pd}]?\d{4}){2})(?!\d|\D{0,4}\d{3,5}(?!\d))/gu
  const withoutCountry = toHalfWidth(text).replace(/\+86\p{Pd}?/gu, ' ')
  const mobiles = [...withoutCountry.matchAll(pattern)]
  return mobiles.length === 1 ? cleanMobile(mobiles[0]![1]!) : text
}

const getOnly = <Item>(items: Item[]) => (items.length === 1 ? items[0] : undefined)

/** Matches phone numbers, and numbers that begin with a date, e.g. of orders: "202701030205183866". */
const phoneOrOrderPattern = /^(0|(86)?1[3-9]\d{9}$|20\d\d[01]\d[0-3]\d)/

/** Returns the only waybill number or other code in a Chinese message. If there are several or none, returns the whole text. */
function findCode(text: string) {
  // Chinese input methods change "SF1406123456789" to "舒服406123456789", so digits directly after Chinese characters can be incomplete. After
  // "单号" or "快递", they are complete.
  const mayBeIncomplete = /^\p{Script=Han}*(?![号递])\p{Script=Han}\d+$/u.test(text)
  const isMessage = /\p{Script=Han}/u.test(text) && !mayBeIncomplete
  const code =
    isMessage && getOnly(findLongNumbers(text).filter((number) => !phoneOrOrderPattern.test(number)))
  if (code) return code
  // The field removes spaces. Without another separator, two codes would become one.
  return text.replace(/(\d{9})\s+(?=[a-z]{0,4}\d{9})/gi, '$1、')
}

/** Removes the punctuation mark that voice input adds. */
export const withoutLastMark = (text: string): string => text.replace(/[。，]$/, '')

/** Returns the only order or waybill number in a customer's message, or else the only phone number, or else the whole text. */
function findSearchedNumber(text: string) {
  const searched = cleanMobile(text)
  // A text without spaces and Chinese characters isn't a message.
  if (isBarcodeText(searched)) return searched
  // Some apps copy numbers with spaces: "20270103020518 3866". After an order number, there can also be a date: "2027-01-03".
  const numbers = findLongNumbers(text.replace(/(\d)\s+(?=\d{4}(?![\d-]))/g, '$1'))
  return getOnly(numbers.filter((number) => !validateMobile(number))) ?? getOnly(numbers) ?? text
}

const keep = (text: string) => text

interface TextRule {
  /** Selector of the fields. */
  fields: string
  /**
   * Corrects how numbers are written, e.g. "１２" to "12". Called with the whole text of the field after each change, also after a text was
   * pasted. The user may go on typing.
   */
  typed: (text: string) => string
  /**
   * Returns the part of a pasted text that the field takes. Returns undefined to refuse the text. Also called for texts of voice input and
   * for suggestions of the keyboard.
   */
  pasted: (text: string) => string | undefined
}

/** What text fields do with the user's text. The first rule that matches a field applies. Texts with several paragraphs have no rule. */
export const textRules = {
  // Waybill numbers and other codes.
  // Typed "ＳＦ 1001": "SF1001". Pasted "您的快件SF1406123456789已由客户签收": "SF1406123456789".
  code: { fields: '[data-code]', typed: cleanCode, pasted: findCode },
  // Typed "１２。５": "12.5". Pasted "￥1,280.00": "1280.00".
  // Several numbers, e.g. cells of a spreadsheet, are refused, because their digits would be joined.
  amount: {
    fields: '[inputmode=decimal]',
    typed: cleanAmount,
    pasted: (text) => (/[\t\r\n]|\d\s+\d/.test(text.trim()) ? undefined : cleanAmount(text)),
  },
  // Counts, and phone numbers and bank accounts, which can contain spaces.
  // Typed "１２": "12". Pasted "138 1370 7155": "13813707155". Several cells of a spreadsheet are refused.
  digits: {
    fields: '[inputmode=numeric]',
    typed: cleanDigits,
    pasted: (text) => (/[\t\r\n]/.test(text.trim()) ? undefined : cleanDigits(text)),
  },
  // Typed "138-1370-7155": "13813707155". Pasted "何俊杰 13813707155": "13813707155".
  phone: { fields: '[inputmode=tel], [type=tel]', typed: cleanPhone, pasted: findMobile },
  // Addresses to search for, and the contents of QR codes. Both can contain long numbers and other words.
  // Typed "５００": "500". Pasted "狮山路298号。": "狮山路298号".
  wholeText: {
    fields: '.search-places > input, .scanner input',
    typed: cleanSearch,
    pasted: withoutLastMark,
  },
  // Typed "５００": "500". Spaces stay, because words can follow: "500 ml".
  // Pasted "订单编号：2139 4361 8290": "213943618290". Pasted "香蕉。": "香蕉".
  search: {
    fields: searchFieldSelector,
    typed: cleanSearch,
    pasted: (text) => findSearchedNumber(withoutLastMark(text)),
  },
  // Pasted "123456 ": "123456". The user can't see the space between the dots.
  password: { fields: '[autocomplete$=password]', typed: keep, pasted: (text) => text.trim() },
  // Names and other texts without line breaks.
  // Pasted "+86 138-1370-7155": "13813707155". Line breaks and the tabs of spreadsheets become spaces.
  line: {
    fields: 'input, textarea[enterkeyhint=done]',
    typed: keep,
    pasted: (text) => cleanMobile(toSingleLine(text)),
  },
} satisfies Record<string, TextRule>

const isTextField = (element: EventTarget | null) =>
  element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement

const findRule = (field: Element): TextRule | undefined =>
  Object.values(textRules).find(({ fields }) => field.matches(fields))

function correctTyped(event: Event) {
  const { target: field, isComposing } = event as InputEvent
  if (!isTextField(field) || isComposing) return
  const rule = findRule(field)
  if (!rule) return
  const text = rule.typed(field.value)
  if (text === field.value) return
  const cursor = rule.typed(field.value.slice(0, field.selectionEnd ?? undefined)).length
  field.value = text
  field.setSelectionRange(cursor, cursor)
}

function correctPasted(event: InputEvent) {
  const { target: field, data, cancelable } = event
  // Typed characters arrive one by one. Texts can't be changed while the keyboard is still composing a word.
  if (!isTextField(field) || !cancelable || !data || data.length < 2) return
  const rule = findRule(field)
  if (!rule) return
  const part = rule.pasted(data)
  if (part === data) return
  event.preventDefault()
  if (part === undefined) toast('这里只能粘贴一个数字')
  else document.execCommand('insertText', false, part)
}

/** Corrects texts in text fields as `textRules` says. */
export function correctTexts(): void {
  // With `true`, the text is corrected before components read it.
  addEventListener('input', correctTyped, true)
  // Events during a composition are ignored, so the text is corrected at its end. Then Vue reads it again.
  addEventListener('compositionend', correctTyped, true)
  addEventListener('beforeinput', correctPasted)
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

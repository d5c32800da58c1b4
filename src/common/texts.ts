/** Removes the colon at the end of a form label. */
export const withoutColon = (label: string): string => label.replace(/\s*[:：]\s*$/, '')

/** Joins the values that aren't empty: "陈思思，“热石理疗”，12-24 09:00". */
export const joinWithCommas = (...parts: unknown[]): string => parts.filter(Boolean).join('，')

/**
 * Splits a Chinese text into words, so that lines break between words. Punctuation stays with the word before it, but an opening
 * bracket with the word after it.
 */
export function splitIntoWords(chineseText: string): string[] {
  // Older browsers can't find word boundaries, so lines break after any character.
  if (!Intl.Segmenter) return [...chineseText]
  const words: string[] = []
  for (const { segment, isWordLike } of new Intl.Segmenter('zh', { granularity: 'word' }).segment(
    chineseText,
  )) {
    const last = words.at(-1) ?? ''
    // The browser splits words that it doesn't know, e.g. into "移动" and "端". Such parts are joined again.
    const isRest = /^\p{Script=Han}$/u.test(segment) && /^\p{Script=Han}{1,2}$/u.test(last)
    const joins = /[(（]$/.test(last) || isRest || (last && !isWordLike && !/[(（]/.test(segment))
    if (joins) words[words.length - 1] = last + segment
    else words.push(segment)
  }
  return words
}

export const validateMobile = (text: string): boolean => /^1[3-9]\d{9}$/.test(text)

/** Whether the text has the format of a resident identity number: region, birthday, serial number and check digit. */
export const hasIdentityNumberFormat = (text: string): boolean =>
  /^[1-9]\d{5}(18|19|[23]\d)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/.test(text)

/**
 * Whether the text is an identity number with the right check digit. Required for people who receive money, because a typing
 * error could name the wrong person.
 */
export function hasValidIdentityChecksum(text: string): boolean {
  const digits = [...text.toUpperCase()].map((sign) => (sign === 'X' ? 10 : Number(sign)))
  const sum = digits.reduce((all, digit, at) => all + digit * 2 ** (17 - at), 0)
  return hasIdentityNumberFormat(text) && sum % 11 === 1
}

/** Removes spaces and the invisible characters that phones add to copied numbers. */
export const withoutSpaces = (number?: string | number | null): string =>
  String(number ?? '').replace(/[\s\p{Cf}]/gu, '')

/** Replaces line breaks and the tabs of spreadsheets with spaces. */
export const toSingleLine = (text: string): string =>
  /[\t\r\n]/.test(text) ? text.trim().replace(/\s*[\t\r\n]\s*/g, ' ') : text

/**
 * Whether a scanned text can be a barcode or a payment code: up to 80 printable ASCII characters without spaces. Check this before
 * a message contains the text, because a customer's QR code can also be a sentence, e.g. about an invented payment.
 */
export const isBarcodeText = (text: string): boolean => /^[!-~]{1,80}$/.test(text)

/**
 * Returns false for a waybill number that a Chinese input method has changed, e.g. from "SF1406123456789" to "舒服406123456789", and for
 * a courier's text message: "【顺丰速运】…". A name with a phone number is allowed, because some shops deliver their goods themselves.
 */
export const isWaybillNumber = (text: string): boolean =>
  !/(快递|速递|速运|物流|驿站)】|\p{Script=Han}(?![01]\d{10}(?!\d))\d{8}/u.test(text)

/** Returns the order, phone, waybill and other long numbers in a message, each one once. */
export function findLongNumbers(message: string): string[] {
  const words = message.replace(/\+86\p{Pd}?/gu, ' ').split(/[^!-~]+/)
  const numbers = new Set(words.map((word) => word.replace(/^[^a-z\d]+|[^a-z\d]+$/gi, '')))
  // Words with other characters are e.g. links or e-mail addresses.
  const isNumber = (word: string) =>
    /^[a-z\d-]+$/i.test(word) && /\d{8}/.test(word) && /[a-z\d]{11}/i.test(word)
  return [...numbers].filter(isNumber)
}

export const isBankCardNumber = (text: string): boolean => /^\d{12,19}$/.test(text)
export const isBankAccountNumber = (text: string): boolean => /^\d{8,30}$/.test(text)

const alphanumerics = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz'

type AlphanumericText = string

/** Returns a random text. With `withTime`, the current time is appended to make it unique. */
export function randomLenNum(length: number, withTime = false): AlphanumericText {
  const letters = Array.from(
    { length },
    () => alphanumerics[Math.floor(Math.random() * alphanumerics.length)],
  )
  return letters.join('') + (withTime ? Date.now() : '')
}

export const base64decode = (text: string): string =>
  new TextDecoder().decode(Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0)))

/** A phone number with hidden middle digits: "138****0001". */
type MaskedPhone = string

export const formatPhone = (text?: string | null): MaskedPhone =>
  (text ?? '').replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')

/** Formats a distance as "850m" or "1.2km". */
export const distanceText = (metres: number): string =>
  metres < 1000 ? `${Math.round(metres)}m` : `${(metres / 1000).toFixed(1)}km`

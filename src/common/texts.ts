/** The label of a form's row as a heading. */
export const withoutColon = (label: string): string => label.replace(/\s*[:：]\s*$/, '')

/** What is known of something, in a line: "陈思思，“热石理疗”，12-24 09:00". */
export const joinWithCommas = (...parts: unknown[]): string => parts.filter(Boolean).join('，')

/** The words of a Chinese text, with their punctuation: lines break between them. */
export function splitIntoWords(chineseText: string): string[] {
  // Older web views know none: there lines break anywhere.
  if (!Intl.Segmenter) return [...chineseText]
  const words: string[] = []
  for (const { segment, isWordLike } of new Intl.Segmenter('zh', { granularity: 'word' }).segment(
    chineseText,
  )) {
    const last = words.at(-1) ?? ''
    // What few dictionaries know comes in single characters: "移动端账号".
    const isRest = /^\p{Script=Han}$/u.test(segment) && /^\p{Script=Han}{1,2}$/u.test(last)
    const joins = /[(（]$/.test(last) || isRest || (last && !isWordLike && !/[(（]/.test(segment))
    if (joins) words[words.length - 1] = last + segment
    else words.push(segment)
  }
  return words
}

export const validateMobile = (text: string): boolean => /^1[3-9]\d{9}$/.test(text)

/** The 18 characters on a resident's identity card, as far as their form tells: region, birthday, number and check. */
export const hasIdentityNumberFormat = (text: string): boolean =>
  /^[1-9]\d{5}(18|19|[23]\d)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/.test(text)

/** The same for somebody who is paid. The last character follows from the others, so that no slip names somebody else. */
export function hasValidIdentityChecksum(text: string): boolean {
  const digits = [...text.toUpperCase()].map((sign) => (sign === 'X' ? 10 : Number(sign)))
  const sum = digits.reduce((all, digit, at) => all + digit * 2 ** (17 - at), 0)
  return hasIdentityNumberFormat(text) && sum % 11 === 1
}

/** People write long numbers in groups, and phones copy them between marks that can't be seen. */
export const withoutSpaces = (number?: string | number | null): string =>
  String(number ?? '').replace(/[\s\p{Cf}]/gu, '')

/** What a bank gives to a person, and what to a company. */
export const isBankCardNumber = (text: string): boolean => /^\d{12,19}$/.test(text)
export const isBankAccountNumber = (text: string): boolean => /^\d{8,30}$/.test(text)

const alphanumerics = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz'

type AlphanumericText = string

/** Returns a random text. With the time added to it, it is unique. */
export function randomLenNum(length: number, withTime = false): AlphanumericText {
  const letters = Array.from(
    { length },
    () => alphanumerics[Math.floor(Math.random() * alphanumerics.length)],
  )
  return letters.join('') + (withTime ? Date.now() : '')
}

export const base64decode = (text: string): string =>
  new TextDecoder().decode(Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0)))

/** A mobile number with its middle digits hidden, as in "138****0001". */
type MaskedPhone = string

export const formatPhone = (text?: string | null): MaskedPhone =>
  (text ?? '').replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')

/** "850m", and from a kilometre on "1.2km". */
export const distanceText = (metres: number): string =>
  metres < 1000 ? `${Math.round(metres)}m` : `${(metres / 1000).toFixed(1)}km`

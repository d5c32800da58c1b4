import type { Code } from '@/common/codes'
import { t } from '@/locales'
import { copyText } from './clipboard'
import { confirm, toast } from './dialogs'
import { isNativeApp } from './system'

/**
 * Whether the dialler is just being opened. Browsers treat this like leaving the page, so the warning about unsaved input must be
 * off.
 */
export let isDialling = false

/**
 * A phone number: an area code in brackets, if any, and digits with spaces, dots, dashes or invisible characters between them.
 * Doesn't begin with "*" or "#", because phones treat such texts as commands, e.g. "*7213812345678" forwards all calls to another
 * number.
 */
const numberPattern = /(?:[(（]\d{2,4}[)）]\s*)?(?:\+[\s\p{Cf}]*)?\d[\d*#.·\s\p{Pd}\p{Cf}]*/gu
/** Chinese mobile and landline numbers. */
const chineseNumber = /1(?:\D?\d){10}|0\d{2,3}\D?\d{7,8}|\d{7,}/
/** Longest phone number, including the country code. */
const MAX_DIGITS = 15
const countDigits = (text: string) => text.replace(/\D/g, '').length

/**
 * Returns the first phone number of a text, e.g. "0512-65101234" for "0512-65101234转802 / 13812345678". Removes all characters
 * that aren't part of phone numbers, because they could change the meaning of the `tel:` address.
 */
export function findPhoneNumber(text: string): string {
  const numbers = text.match(numberPattern) ?? []
  // Short numbers can be others, e.g. of a house. They are only used if there is nothing else, e.g. for "110".
  const found = numbers.find((number) => countDigits(number) >= 7) ?? numbers[0] ?? ''
  // Two numbers can have only a space or a dash between them.
  const first = countDigits(found) > MAX_DIGITS ? chineseNumber.exec(found)?.[0] : undefined
  return (first ?? found).replace(/[^\d+*#-]/g, '')
}

/** Opens the phone's dialler with the first number in the text. Computers usually have no dialler, so they show the whole text. */
export function openDialler(given: Code | null | undefined): void {
  const text = String(given ?? '')
  const number = findPhoneNumber(text)
  if (!number) return toast('手机号码有误')
  const isComputer = !isNativeApp && matchMedia('(hover: hover) and (pointer: fine)').matches
  if (isComputer) return void offerToCopy(text)
  toast(`正在拨打 ${number}`)
  isDialling = true
  try {
    location.assign(`tel:${number}`)
  } catch (error) {
    toast(`失败:${(error as Error).message}`)
  }
  isDialling = false
}

async function offerToCopy(number: string): Promise<void> {
  const isWanted = await confirm(number, '复制', { title: '电话号码', cancelText: t('public.close') })
  if (isWanted) await copyText(number)
}

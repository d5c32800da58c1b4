import Big from 'big.js'
import { isEmpty } from './codes'
import type { Code } from './codes'

/** The number that a value begins with ("3元" is 3); 0 when it begins with none. */
function toBig(value: unknown): Big {
  const number = Number.parseFloat(String(value))
  return new Big(Number.isFinite(number) ? number : 0)
}

/** Amounts, as numbers or texts, reckoned in decimals: 0.1 and 0.2 are 0.3. */
export const accAdd = (a: unknown, b: unknown): number => toBig(a).plus(toBig(b)).toNumber()

/** The figures of several records as those of one. */
export const sumFields = <Figures extends object>(records: readonly (Figures | null)[]): Partial<Figures> =>
  records.reduce<Partial<Figures>>((sums, record) => {
    const fields = Object.entries(record ?? {}).map(([name, value]) => [
      name,
      accAdd(sums[name as keyof Figures] ?? 0, value),
    ])
    return { ...sums, ...Object.fromEntries(fields) }
  }, {})

export const accSub = (a: unknown, b: unknown): number => toBig(a).minus(toBig(b)).toNumber()

export const accMul = (a: unknown, b: unknown): number => toBig(a).times(toBig(b)).toNumber()

/** Nothing divided is 0, whatever it is divided by. */
export function accDiv(a: unknown, b: unknown): number {
  const [dividend, divisor] = [toBig(a), toBig(b)]
  if (dividend.eq(0)) return 0
  return divisor.eq(0) ? Infinity : dividend.div(divisor).toNumber()
}

/** With two decimals: 1.005, which is a little less in binary, is "1.01". */
export const toTwoDecimals = (value: unknown): string => toBig(value).toFixed(2)

/** With two decimals and a comma between groups of three digits; what is no number counts as 0. */
export function moneyFormat(value: unknown): string {
  const number = Number(String(value ?? '').replace(/[$,]/g, '')) || 0
  // A little more than a half, for 1.005 is a little less.
  const cents = Math.floor(100 * Math.abs(number) + 0.50000000001)
  const units = String(Math.floor(cents / 100)).replace(/\B(?=(\d{3})+$)/g, ',')
  return `${number < 0 ? '-' : ''}${units}.${String(cents % 100).padStart(2, '0')}`
}

/** Whether it is written as people write numbers: no sign, no comma, no power of ten. Nothing written will do, too. */
export const isNumericOrEmpty = (value: unknown): boolean => /^\d*(\.\d+)?$/.test(String(value ?? '').trim())

/** Whether it can be paid: not below zero, and without parts of a cent. Nothing costs nothing. */
export function isMoneyOrEmpty(value: unknown): boolean {
  const number = Number(value ?? 0)
  return isNumericOrEmpty(value) && number === Number(number.toFixed(2))
}

/** Blanks are as good as nothing. */
const hasText = (value: unknown) => !isEmpty(value) && String(value).trim() !== ''

/** The same for what must be said, also that it is free. */
export const isMoney = (value: unknown): boolean => hasText(value) && isMoneyOrEmpty(value)

/** Whether it is an amount of money and not nothing. */
export const isPositiveMoney = (value: unknown): boolean => isMoneyOrEmpty(value) && Number(value) > 0

/** What a form says to an amount that it needs: that it is none, or that it is missing. */
export const validateAmount = (
  value: unknown,
  missingText: string | false = false,
  isValid = isMoney,
): string | false => (isMoneyOrEmpty(value) ? !isValid(value) && missingText : '请输入正确的金额')

/** Whether it is a whole number, which some back ends write with decimals: "3.00". */
export const isWholeNumber = (value: unknown): boolean =>
  hasText(value) && isNumericOrEmpty(value) && Number.isInteger(Number(value))

/** Whether something typed is a number of things: "1.5" is none, and least of all 15. */
export const isPositiveWholeNumber = (value: unknown): boolean => isWholeNumber(value) && Number(value) > 0

/** Commissions are reckoned on a part of the price, or on all of it: a base of more than twice as much may be a slip. */
export const commissionDoubt = (
  base: Code | null | undefined,
  price: Code | null | undefined,
): string | false =>
  !isEmpty(price) && Number(base) > accMul(price, 2) && `分佣基数${base}元远高于价格${price}元`

/** Whether it is not above a limit, where there is one. */
export const isAtMost = (value: unknown, limit: Code | null | undefined): boolean =>
  isEmpty(limit) || Number(value) <= Number(limit)

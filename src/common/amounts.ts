import Big from 'big.js'
import { isEmpty } from './codes'
import type { Code } from './codes'

/** Parses the leading number of a value ("3元" → 3). Returns 0 if there isn't one. */
function toBig(value: unknown): Big {
  const number = Number.parseFloat(String(value))
  return new Big(Number.isFinite(number) ? number : 0)
}

/** Adds two numbers with decimal arithmetic, so that 0.1 + 0.2 is exactly 0.3. The numbers can also be texts. */
export const accAdd = (a: unknown, b: unknown): number => toBig(a).plus(toBig(b)).toNumber()

/** Returns the total of each field over several records. */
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

/** Divides two numbers with decimal arithmetic. Returns 0 for 0 / 0. */
export function accDiv(a: unknown, b: unknown): number {
  const [dividend, divisor] = [toBig(a), toBig(b)]
  if (dividend.eq(0)) return 0
  return divisor.eq(0) ? Infinity : dividend.div(divisor).toNumber()
}

/** Formats a number with two decimals. Rounds 1.005 to "1.01", whereas JavaScript's own toFixed returns "1.00". */
export const toTwoDecimals = (value: unknown): string => toBig(value).toFixed(2)

/** Formats an amount with two decimals and thousands separators: "1,234.50". Invalid numbers count as 0. */
export function moneyFormat(value: unknown): string {
  const number = Number(String(value ?? '').replace(/[$,]/g, '')) || 0
  // In JavaScript, 100 * 1.005 is slightly less than 100.5. Adding slightly more than 0.5 makes sure that such amounts are
  // rounded up.
  const cents = Math.floor(100 * Math.abs(number) + 0.50000000001)
  const units = String(Math.floor(cents / 100)).replace(/\B(?=(\d{3})+$)/g, ',')
  return `${number < 0 ? '-' : ''}${units}.${String(cents % 100).padStart(2, '0')}`
}

/** Whether the value is empty or a plain number without sign, comma or exponent, e.g. of a bank account. */
export const isPlainNumberOrEmpty = (value: unknown): boolean =>
  /^\d*(\.\d+)?$/.test(String(value ?? '').trim())

/**
 * Whether the value is empty or a plain number below ten billion. Higher numbers are codes that were scanned into a field for an amount
 * or a weight.
 */
export const isUnsignedNumberOrEmpty = (value: unknown): boolean =>
  isPlainNumberOrEmpty(value) && Number(value ?? 0) < 1e10

/** Whether the value is empty or a plain number with at most two decimals. */
export function isMoneyOrEmpty(value: unknown): boolean {
  const number = Number(value ?? 0)
  return isUnsignedNumberOrEmpty(value) && number === Number(number.toFixed(2))
}

/** Whether the value contains anything except spaces. */
const hasText = (value: unknown) => !isEmpty(value) && String(value).trim() !== ''

/** Whether the value is a valid amount. Unlike isMoneyOrEmpty, rejects an empty value. */
export const isMoney = (value: unknown): boolean => hasText(value) && isMoneyOrEmpty(value)

/** Whether the value is a valid amount above 0. */
export const isPositiveMoney = (value: unknown): boolean => isMoneyOrEmpty(value) && Number(value) > 0

/**
 * Returns the error message for an amount in a form, or false if the amount is valid. An empty amount is valid unless
 * `missingText` is given.
 */
export const validateAmount = (
  value: unknown,
  missingText: string | false = false,
  isValid = isMoney,
): string | false => (isMoneyOrEmpty(value) ? !isValid(value) && missingText : '请输入正确的金额')

/** Whether the value is a whole number. Some back ends write whole numbers with decimals: "3.00". */
export const isWholeNumber = (value: unknown): boolean =>
  hasText(value) && isPlainNumberOrEmpty(value) && Number.isInteger(Number(value))

export const isWholeNumberOrEmpty = (value: unknown): boolean => !hasText(value) || isWholeNumber(value)

export const isPositiveWholeNumber = (value: unknown): boolean => isWholeNumber(value) && Number(value) > 0

/**
 * Returns a warning if the amount from which a commission is calculated (`base`) is more than twice the price. That is probably a
 * typing error.
 */
export const commissionDoubt = (
  base: Code | null | undefined,
  price: Code | null | undefined,
): string | false =>
  !isEmpty(price) && Number(base) > accMul(price, 2) && `分佣基数${base}元远高于价格${price}元`

/** Whether the value is at most the limit. Always true without a limit. */
export const isAtMost = (value: unknown, limit: Code | null | undefined): boolean =>
  isEmpty(limit) || Number(value) <= Number(limit)

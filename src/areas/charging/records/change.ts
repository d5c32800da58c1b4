import { accDiv, accMul, accSub } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { Figure } from './site'

/** Returns by how many percent a number has changed since the previous day or month. */
const percentChange = (now?: Figure, past?: Figure) => accDiv(accMul(100, accSub(now, past)), past)

/** Function that formats the change from a past number to the current one. Returns an empty text if a number is missing. */
export type FormatChange = (now?: Figure, past?: Figure) => string

/** Formats the change in whole percent: "+ 20%", "-20%". */
export const formatWholePercentChange: FormatChange = (now, past) => {
  if (isEmpty(now) || !(Number(past) > 0)) return ''
  return `${Number(now) >= Number(past) ? '+ ' : ''}${Math.trunc(percentChange(now, past))}%`
}

/**
 * Formats the change with two decimals: "+ 20.00 %", "- 20.00 %".
 * If the past number is 0, the result is the current number times 100: a change from 0 to 5 is "+ 500 %".
 */
export const formatExactPercentChange: FormatChange = (now, past) => {
  if (isEmpty(now) || isEmpty(past)) return ''
  if (Number(past) === 0) return `+ ${accMul(100, now)} %`
  return `${Number(now) > Number(past) ? '+' : '-'} ${Math.abs(percentChange(now, past)).toFixed(2)} %`
}

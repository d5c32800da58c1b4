import { accDiv, accMul, accSub } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { Figure } from './site'

/** In per cent of what was before. */
const percentChange = (now?: Figure, past?: Figure) => accDiv(accMul(100, accSub(now, past)), past)

/** Puts the change of a figure into words; none for one that isn't known. */
export type FormatChange = (now?: Figure, past?: Figure) => string

/** In whole per cent: "+ 20%", "-20%". */
export const formatWholePercentChange: FormatChange = (now, past) => {
  if (isEmpty(now) || !(Number(past) > 0)) return ''
  return `${Number(now) >= Number(past) ? '+ ' : ''}${Math.trunc(percentChange(now, past))}%`
}

/** With two decimals: "+ 20.00 %", "- 20.00 %". What comes after nothing counts as a hundredfold of itself. */
export const formatExactPercentChange: FormatChange = (now, past) => {
  if (isEmpty(now) || isEmpty(past)) return ''
  if (Number(past) === 0) return `+ ${accMul(100, now)} %`
  return `${Number(now) > Number(past) ? '+' : '-'} ${Math.abs(percentChange(now, past)).toFixed(2)} %`
}

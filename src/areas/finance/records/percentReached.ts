import { accDiv, accMul } from '@/common/amounts'
import type { Code } from '@/common/codes'

interface Target {
  targetValue?: Code | null
  achievedValue?: Code | null
}

/** Returns how much of a target has been reached, in percent with at most two decimals. Returns 0 without a target. */
export const percentReached = ({ targetValue, achievedValue }: Target): number =>
  Number(targetValue) ? accMul(accDiv(achievedValue, targetValue).toFixed(4), 100) : 0

import { accDiv, accMul } from '@/common/amounts'
import type { Code } from '@/common/codes'

interface Target {
  targetValue?: Code | null
  achievedValue?: Code | null
}

/** How much of a target is reached, in per cent with at most two decimals; 0 without a target. */
export const percentReached = ({ targetValue, achievedValue }: Target): number =>
  Number(targetValue) ? accMul(accDiv(achievedValue, targetValue).toFixed(4), 100) : 0

import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** A service that a customer can use with a card. */
export interface CardServiceEntitlement {
  id: string
  userId: string
  userName?: string | null
  headimgUrl?: string | null
  spuId: string
  spuName?: string | null
  picUrl?: string | null
  /** Total number of uses. -1: unlimited. */
  allCount?: Code | null
  /** Number of uses so far. */
  count?: Code | null
  /** Status of the service (the back end misspells the field name). 3: no longer valid. */
  statsu?: Code | null
}

export const hasUsesLeft = ({ allCount, count, statsu }: CardServiceEntitlement): boolean =>
  !is(statsu, 3) && (is(allCount, -1) || Number(allCount) > Math.max(Number(count), 0))

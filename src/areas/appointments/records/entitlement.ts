import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** A service that a customer's card entitles him to. */
export interface CardServiceEntitlement {
  id: string
  userId: string
  userName?: string | null
  headimgUrl?: string | null
  spuId: string
  spuName?: string | null
  picUrl?: string | null
  /** Uses in total; -1 is without limit. */
  allCount?: Code | null
  /** Uses taken. */
  count?: Code | null
  /** The state, as the back end spells it; 3 is over. */
  statsu?: Code | null
}

export const hasUsesLeft = ({ allCount, count, statsu }: CardServiceEntitlement): boolean =>
  !is(statsu, 3) && (is(allCount, -1) || Number(allCount) > Math.max(Number(count), 0))

import type { Code } from '@/common/codes'

/** What a customer wishes for, or suffers from, and how far the shop is with it. */
export interface CustomerDemand {
  id: string
  fileId?: string | null
  userId?: string | null
  /** Of the last save, like `commitUserId`, which is the name that somebody signs in with. */
  shopId?: string | null
  commitUserId?: string | null
  description?: string | null
  /** One of `resolveWays`, as text. */
  resolveWay?: string | null
  state?: Code | null
  createTime?: string | null
  /** How many plans were made for it. */
  planCount?: Code | null
  nickname?: string | null
}

export const resolveWays = ['医美', '生美', '大健康'] as const

export const demandStates = { 1: '待跟进', 2: '跟进中', 3: '已满足' } as const

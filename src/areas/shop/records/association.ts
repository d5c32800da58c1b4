import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** 0 under review, 1 active, 2 refused, 3 dissolved. */
export type AssociationStatus = '0' | '1' | '2' | '3'

/** Two shops that take each other's cards, or are to. The active one has applied to the passive one. */
export interface ShopAssociation {
  id: string
  activeShopName?: string | null
  passiveShopName?: string | null
  shopLogo?: string | null
  status: Code
  /** What the shop applied to has said, and after it the platform: 0 nothing yet, 2 no. */
  shopStatus?: Code | null
  platformStatus?: Code | null
  /** Why it has been refused, by whichever of them. */
  platformDesc?: string | null
  createTime?: string | null
  updateTime?: string | null
  auditTime?: string | null
}

/** One that something is about to happen to, with the name of the other shop. */
export interface NamedAssociation {
  id: string
  name?: string | null
}

type Reviews = Pick<ShopAssociation, 'shopStatus' | 'platformStatus'>

const reviewerWithAnswer =
  (answer: 0 | 2) =>
  ({ shopStatus, platformStatus }: Reviews) =>
    is(shopStatus, answer) ? 'shop' : is(platformStatus, answer) ? 'platform' : undefined

/** Who examines it next. */
export const nextReviewer = reviewerWithAnswer(0)

const refusingReviewer = reviewerWithAnswer(2)

/** Where an application stands, for the shop that has made it. An active one speaks for itself. */
export function associationStatusText(association: ShopAssociation): string | undefined {
  const { status } = association
  if (is(status, 0)) return nextReviewer(association) && '审核中'
  if (is(status, 3)) return '已解除'
  const by = is(status, 2) && refusingReviewer(association)
  return by ? { shop: '审核被商家驳回', platform: '审核被平台驳回' }[by] : undefined
}

const changeTimeLabels: Record<string, string> = { 1: '联营开始时间：', 2: '驳回时间：', 3: '解除时间：' }

/** What the shop that has applied is told about it. */
export function associationFacts({ status, platformDesc, createTime, updateTime }: ShopAssociation) {
  const change = changeTimeLabels[status]
  return {
    [change ?? '申请时间：']: (change && updateTime) || createTime,
    ...(is(status, 2, 3) && { '拒绝原因：': platformDesc || '--' }),
  }
}

import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** 0: under review, 1: active, 2: refused, 3: dissolved. */
export type AssociationStatus = '0' | '1' | '2' | '3'

/**
 * An agreement between two shops to accept each other's cards, or the application for it. `activeShopName` is the shop that has
 * applied, `passiveShopName` the shop that received the application.
 */
export interface ShopAssociation {
  id: string
  activeShopName?: string | null
  passiveShopName?: string | null
  shopLogo?: string | null
  status: Code
  /** Decision of the shop that received the application. 0: pending, 1: approved, 2: refused. */
  shopStatus?: Code | null
  /** Decision of the platform. 0: pending, 1: approved, 2: refused. */
  platformStatus?: Code | null
  /** Reason for a refusal by the shop or the platform. */
  platformDesc?: string | null
  createTime?: string | null
  updateTime?: string | null
  auditTime?: string | null
}

/** An agreement between two shops, with the other shop's name for confirmation dialogs. */
export interface NamedAssociation {
  id: string
  name?: string | null
}

type Reviews = Pick<ShopAssociation, 'shopStatus' | 'platformStatus'>

const reviewerWithAnswer =
  (answer: 0 | 2) =>
  ({ shopStatus, platformStatus }: Reviews) =>
    is(shopStatus, answer) ? 'shop' : is(platformStatus, answer) ? 'platform' : undefined

/** Returns who has to review the application next: "shop" or "platform". */
export const nextReviewer = reviewerWithAnswer(0)

const refusingReviewer = reviewerWithAnswer(2)

/** Returns the status text of an application, as shown to the shop that has applied. Undefined for an active agreement. */
export function associationStatusText(association: ShopAssociation): string | undefined {
  const { status } = association
  if (is(status, 0)) return nextReviewer(association) && '审核中'
  if (is(status, 3)) return '已解除'
  const by = is(status, 2) && refusingReviewer(association)
  return by ? { shop: '审核被商家驳回', platform: '审核被平台驳回' }[by] : undefined
}

const changeTimeLabels: Record<string, string> = { 1: '联营开始时间：', 2: '驳回时间：', 3: '解除时间：' }

/** Returns the details of an agreement or application, as shown to the shop that has applied. */
export function associationFacts({ status, platformDesc, createTime, updateTime }: ShopAssociation) {
  const change = changeTimeLabels[status]
  return {
    [change ?? '申请时间：']: (change && updateTime) || createTime,
    ...(is(status, 2, 3) && { '拒绝原因：': platformDesc || '--' }),
  }
}

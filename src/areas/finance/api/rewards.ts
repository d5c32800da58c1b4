import { checkLegacyReply, legacyUrlTable, legacyRequest } from '@/api/clients/legacy'
import type { LegacyReply } from '@/api/clients/legacy'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import { consumerAccount } from '@/store/records'
import { getFromDistributionService } from './distribution'
import type { DistributionPage } from './distribution'
import { userIdOrMe } from './team'

/** 1: money, 2: commission, 3: points. */
export type AssetType = 1 | 2 | 3

/** -1: all, 0: pending, 1: withdrawable, 11: withdrawn. */
export type WithdrawStatus = -1 | 0 | 1 | 11

/** Totals of a user's commission in yuan. */
export interface RewardSummary {
  total?: Code
  withdrawed?: Code
  withdrawable?: Code
  completable?: Code
}

export const getOwnRewardSummary = async (): Promise<{ data: RewardSummary | null }> =>
  getFromDistributionService<RewardSummary>(`/reward/${userIdOrMe()}/summary?assetType=2`)

/** Filter for commissions. Without `userId`, the signed-in user's commissions are returned. */
interface IncomeFilter {
  withdrawStatus: WithdrawStatus
  userId?: string
}

export const getRewardTotal = async ({
  withdrawStatus,
  userId,
}: IncomeFilter): Promise<{ data: { total?: Code } | null }> =>
  getFromDistributionService<{ total?: Code }>(
    path`/reward/${userIdOrMe(userId)}/total?assetType=2&withdrawStatus=${withdrawStatus}`,
  )

/** Loads the total commission of a month. The month is written as in "202612". */
export const getMonthRewardSummary = async (
  month: string,
  { withdrawStatus, userId }: IncomeFilter,
): Promise<{ data: { totalReward?: Code; orderCnt?: Code } | null }> =>
  getFromDistributionService<{ totalReward?: Code; orderCnt?: Code }>(
    path`/reward/${userIdOrMe(userId)}/summary/${month}?assetType=2&withdrawStatus=${withdrawStatus}`,
  )

/** Commission from one order. */
export interface RewardRecord {
  id: string
  info?: { uid?: string; name?: string } | null
  orderId: string
  orderTime?: string
  orderPrice?: Code
  orderStatus?: Code
  reward?: Code
  rewardType?: Code
}

/**
 * Loads an agent's commissions of a month. `type` 0: for sales to referred customers, 12: for the sales of the agent's team,
 * empty: both.
 */
export const getRewardRecords = async (
  month: string,
  { withdrawStatus, userId, type, page }: IncomeFilter & { type: '' | 0 | 12; page: number },
) =>
  getFromDistributionService<DistributionPage<RewardRecord>>(
    path`/reward/${userIdOrMe(userId)}/details/${month}?assetType=2&withdrawStatus=${withdrawStatus}&type=${type}&page=${page}`,
  )

/** A reward that is still pending or has expired. */
export interface PendingReward {
  value?: Code
  updatedTime?: string
  status?: Code
  rewardType?: Code
  detail?: string
}

/** Loads rewards that haven't been credited. `rewardState` 1: pending, 2: expired. */
export const getPendingOrExpiredRewards = (assetType: AssetType, rewardState: 1 | 2, page: number) =>
  getFromDistributionService<DistributionPage<PendingReward>>(
    path`/front/reward/new/details?assetType=${assetType}&page=${page}&rewardType=${rewardState}`,
  )

/** Loads the total of pending rewards. The total is in the field `totalNew` of the first entry. */
export const getPendingAmount = (assetType: Code): Promise<{ data: { totalNew?: Code }[] | null }> =>
  getFromDistributionService<{ totalNew?: Code }[]>(path`/front/reward/new/stat?assetType=${assetType}`)

/**
 * A user's points. The fields contain, in this order: withdrawable points, pending points, withdrawn points, and all points ever
 * received.
 */
export interface PointsAccount {
  memberNowCoin?: Code
  memberTayCoin?: Code
  memberUseCoin?: Code
  memberSumCoin?: Code
}

export const getOwnPointsAccount = (): Promise<LegacyReply<PointsAccount | null>> =>
  checkLegacyReply(
    legacyRequest<LegacyReply<PointsAccount | null>>(legacyUrlTable.my_coin, {
      user_id: consumerAccount().id,
      shop_id: '',
    }),
  )

import { checkLegacyReply, legacyUrlTable, legacyRequest } from '@/api/clients/legacy'
import type { LegacyReply } from '@/api/clients/legacy'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import { consumerAccount } from '@/store/records'
import { getFromDistributionService } from './distribution'
import type { DistributionPage } from './distribution'
import { userIdOrMe } from './team'

/** 1 money, 2 commission, 3 points. */
export type AssetType = 1 | 2 | 3

/** -1 all income, 0 still to be credited, 1 to be withdrawn, 11 withdrawn. */
export type WithdrawStatus = -1 | 0 | 1 | 11

/** Somebody's commission, in yuan. */
export interface RewardSummary {
  total?: Code
  withdrawed?: Code
  withdrawable?: Code
  completable?: Code
}

export const getOwnRewardSummary = async (): Promise<{ data: RewardSummary | null }> =>
  getFromDistributionService<RewardSummary>(`/reward/${userIdOrMe()}/summary?assetType=2`)

/** Which income, and whose: without a user the signed-in one's. */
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

/** Months are written as in "202612". */
export const getMonthRewardSummary = async (
  month: string,
  { withdrawStatus, userId }: IncomeFilter,
): Promise<{ data: { totalReward?: Code; orderCnt?: Code } | null }> =>
  getFromDistributionService<{ totalReward?: Code; orderCnt?: Code }>(
    path`/reward/${userIdOrMe(userId)}/summary/${month}?assetType=2&withdrawStatus=${withdrawStatus}`,
  )

/** The income from one order. */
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

/** `type` is 0 for recommending, 12 for leading a team, and empty for both. */
export const getRewardRecords = async (
  month: string,
  { withdrawStatus, userId, type, page }: IncomeFilter & { type: '' | 0 | 12; page: number },
) =>
  getFromDistributionService<DistributionPage<RewardRecord>>(
    path`/reward/${userIdOrMe(userId)}/details/${month}?assetType=2&withdrawStatus=${withdrawStatus}&type=${type}&page=${page}`,
  )

/** Something that is still to be credited, or will not be any more. */
export interface PendingReward {
  value?: Code
  updatedTime?: string
  status?: Code
  rewardType?: Code
  detail?: string
}

/** `rewardState` is 1 for pending rewards, 2 for expired ones. */
export const getPendingOrExpiredRewards = (assetType: AssetType, rewardState: 1 | 2, page: number) =>
  getFromDistributionService<DistributionPage<PendingReward>>(
    path`/front/reward/new/details?assetType=${assetType}&page=${page}&rewardType=${rewardState}`,
  )

/** How much is pending in all: the first entry says so. */
export const getPendingAmount = (assetType: Code): Promise<{ data: { totalNew?: Code }[] | null }> =>
  getFromDistributionService<{ totalNew?: Code }[]>(path`/front/reward/new/stat?assetType=${assetType}`)

/** The points that can be withdrawn, are still to come, have been withdrawn, and all there ever were. */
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

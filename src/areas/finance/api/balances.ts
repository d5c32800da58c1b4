import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import { getFromDistributionService } from './distribution'
import type { DistributionPage } from './distribution'
import { userIdOrMe } from './team'

/** Type of asset in a consumer account: money ("yue") or points. */
export type Asset = 'yue' | 'points'

export interface AssetSummary {
  current?: Code
  total?: Code
  /** Number of used points. Only set for points, not for money. */
  used?: Code
}

/**
 * Loads the summary of a user's money or points, by default the signed-in user's. Returns an empty summary if the user never had
 * money or points.
 */
export async function getAssetSummary(asset: Asset, userId?: string): Promise<{ data: AssetSummary }> {
  const { data } = await getFromDistributionService<AssetSummary>(
    path`/${userIdOrMe(userId)}/${asset}/summary`,
  )
  return { data: data ?? {} }
}

/** 1: increases, 2: decreases. */
export type Direction = 1 | 2

export interface AssetChange {
  id?: string
  delta: Code
  /** Balance before the change. Missing for points. */
  oldAmount?: Code
  type: Code
  time?: string
  desc?: string
}

export const getAssetChanges = (
  asset: Asset,
  { userId, type, page }: { userId?: string; type: Direction; page: number },
) =>
  getFromDistributionService<DistributionPage<AssetChange>>(
    path`/${userIdOrMe(userId)}/${asset}/details?type=${type}&page=${page}`,
  )

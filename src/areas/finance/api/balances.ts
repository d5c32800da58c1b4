import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import { getFromDistributionService } from './distribution'
import type { DistributionPage } from './distribution'
import { userIdOrMe } from './team'

/** Money ("yue") or points of a consumer account. */
export type Asset = 'yue' | 'points'

export interface AssetSummary {
  current?: Code
  total?: Code
  /** Of points. */
  used?: Code
}

/** Without a user they are the signed-in one's. Who never had any may have no summary. */
export async function getAssetSummary(asset: Asset, userId?: string): Promise<{ data: AssetSummary }> {
  const { data } = await getFromDistributionService<AssetSummary>(
    path`/${userIdOrMe(userId)}/${asset}/summary`,
  )
  return { data: data ?? {} }
}

/** 1 is what came in, 2 what went out. */
export type Direction = 1 | 2

export interface AssetChange {
  id?: string
  delta: Code
  /** The balance before it. Points have none. */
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

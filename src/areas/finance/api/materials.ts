import { communityRequest } from '@/api/clients/packages'
import type { Page, ScriptReply } from '@/api/reply'
import { communityMethodNames as names } from '@/areas/community/api/community'
import type { Code } from '@/common/codes'
import type { PromotionMaterial, PromotionMaterialCategory } from '../records/material'

/** Type code that distinguishes promotion material from other community posts. */
const MATERIAL = 7

type ListOf<Row> = Promise<ScriptReply<{ list?: Row[] | null; count?: Code | null } | null>>

const asUser = { isGetIdAuto: true }

export const getPromotionMaterialCategories = (): ListOf<PromotionMaterialCategory> =>
  communityRequest(names.getCommunityCategoryList, {}, asUser)

/** Loads promotion material by category and author's name. Empty fields don't restrict the result. */
export const getPromotionMaterials = ({
  current,
  size,
  ...condition
}: Page & { category_id: Code; user_name: string }): ListOf<PromotionMaterial> =>
  communityRequest(names.GET_COMMUNITY_DYNAMIC_LIST, {
    condition: JSON.stringify({ type: MATERIAL, ...condition }),
    page: current,
    limit: size,
  })

export const getPromotionMaterial = (dynamic_id: string): Promise<ScriptReply<PromotionMaterial | null>> =>
  communityRequest(names.GET_COMMUNITY_DYNAMIC_DETAIL, { dynamic_id }, asUser)

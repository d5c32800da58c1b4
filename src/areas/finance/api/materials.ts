import { communityRequest } from '@/api/clients/packages'
import type { Page, ScriptReply } from '@/api/reply'
import { communityMethodNames as names } from '@/areas/community/api/community'
import type { Code } from '@/common/codes'
import type { Material, MaterialCategory } from '../records/material'

/** Among the community's posts they are a kind of their own. */
const MATERIAL = 7

type ListOf<Row> = Promise<ScriptReply<{ list?: Row[] | null; count?: Code | null } | null>>

const asUser = { isGetIdAuto: true }

export const getMaterialCategories = (): ListOf<MaterialCategory> =>
  communityRequest(names.getCommunityCategoryList, {}, asUser)

/** `user_name` is the author's; empty fields narrow nothing. */
export const getMaterials = ({
  current,
  size,
  ...condition
}: Page & { category_id: Code; user_name: string }): ListOf<Material> =>
  communityRequest(names.GET_COMMUNITY_DYNAMIC_LIST, {
    condition: JSON.stringify({ type: MATERIAL, ...condition }),
    page: current,
    limit: size,
  })

export const getMaterial = (dynamic_id: string): Promise<ScriptReply<Material | null>> =>
  communityRequest(names.GET_COMMUNITY_DYNAMIC_DETAIL, { dynamic_id }, asUser)

import type { Post } from '@/areas/community/records/post'
import type { Code } from '@/common/codes'

/** A post that is ready to be shared, to promote goods. */
export interface PromotionMaterial extends Post {
  /** How many people follow it. */
  follow_user_count?: Code | null
  /** Lists don't have them. */
  goods?: { goods_picture?: string | null; goods_name?: string | null }[] | null
}

export interface PromotionMaterialCategory {
  category_id: Code
  category_name?: string | null
}

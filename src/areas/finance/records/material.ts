import type { Post } from '@/areas/community/records/post'
import type { Code } from '@/common/codes'

/** A community post that merchants share elsewhere to promote goods. */
export interface PromotionMaterial extends Post {
  /** Number of people who follow the author. */
  follow_user_count?: Code | null
  /** Promoted goods. Missing in lists. */
  goods?: { goods_picture?: string | null; goods_name?: string | null }[] | null
}

export interface PromotionMaterialCategory {
  category_id: Code
  category_name?: string | null
}

import type { Code } from '@/common/codes'
import type { MergeRules } from '@/common/merge'

/** A goods category, either of the platform or of a single shop. */
export interface Category {
  id: string
  name: string
  children?: Category[]
}

export interface ShopCategory extends Category {
  /** 0 for a top-level category. */
  parentId?: Code
  /** Ids of all parent categories, top level first. */
  parentIds?: Code[]
  sort?: Code
  /** Whether customers see the category. 0: hidden, 1: visible. */
  enable?: Code
  shopId?: string
  children?: ShopCategory[]
}

/** Data of the category form. A new category has no id yet. */
export interface CategoryDraft extends Partial<ShopCategory> {
  /** Text of the row "上级分类" (parent category), e.g. "食品生鲜 | 新鲜水果". */
  $parentId?: string
}

/** Rules for merging the user's changes with changes that a colleague has saved in the meantime. */
export const categoryMergeRules: MergeRules = { together: [['parentId', 'parentIds', '$parentId']] }

/** Option in the parent picker for a category without a parent. */
export const topLevelCategory: Category = { id: '0', name: '顶级分类' }

export const categoryPathText = (path: readonly Category[]): string =>
  path.map(({ name }) => name).join(' | ')

/** Returns the parent fields of a category. The last category in `parentPath` becomes the parent. */
export function toParentFields(parentPath: readonly Category[]): CategoryDraft {
  // The back end expects the number 0 for the top level, not the text "0".
  const parentIds = parentPath.map(({ id }) => (id === topLevelCategory.id ? 0 : id))
  return { parentIds, parentId: parentIds.at(-1), $parentId: categoryPathText(parentPath) }
}

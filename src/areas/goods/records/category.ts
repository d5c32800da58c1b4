import type { Code } from '@/common/codes'
import type { MergeRules } from '@/common/merge'

/** Where goods stand: in the platform's tree, or in the one that a shop has of its own. */
export interface Category {
  id: string
  name: string
  children?: Category[]
}

export interface ShopCategory extends Category {
  /** 0 at the top. */
  parentId?: Code
  /** The path down to the parent. */
  parentIds?: Code[]
  sort?: Code
  /** 0 hides it from customers. */
  enable?: Code
  shopId?: string
  children?: ShopCategory[]
}

/** What the form holds; a new category has no id yet. */
export interface CategoryDraft extends Partial<ShopCategory> {
  /** The names down to the parent, for the user to read. */
  $parentId?: string
}

/** How the user's changes go into what a colleague has changed meanwhile. */
export const categoryMergeRules: MergeRules = { together: [['parentId', 'parentIds', '$parentId']] }

/** Stands for no parent where one is chosen. */
export const topLevelCategory: Category = { id: '0', name: '顶级分类' }

export const categoryPathText = (path: readonly Category[]): string =>
  path.map(({ name }) => name).join(' | ')

/** Puts a category under the last one of a path from the top. */
export function toParentFields(parentPath: readonly Category[]): CategoryDraft {
  // The back end's mark for the top is a number.
  const parentIds = parentPath.map(({ id }) => (id === topLevelCategory.id ? 0 : id))
  return { parentIds, parentId: parentIds.at(-1), $parentId: categoryPathText(parentPath) }
}

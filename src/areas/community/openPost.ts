import { open } from '@/platform/router'
import type { Post } from './records/post'

/**
 * Opens a post. With `isOpenedFromAuthor`, a tap on the post's author goes back to the author's page instead of opening it again.
 */
export const openPost = (
  { dynamic_id, user_id }: Post,
  { isOpenedFromAuthor }: { isOpenedFromAuthor?: true } = {},
) => open('findPackage/pages/themeDetail/themeDetail', { dynamic_id, user_id }, isOpenedFromAuthor)

import { open } from '@/platform/router'
import type { Post } from './records/post'

/** Opens a post. Where `isOpenedFromAuthor`, its way to the author leads back to his page. */
export const openPost = (
  { dynamic_id, user_id }: Post,
  { isOpenedFromAuthor }: { isOpenedFromAuthor?: true } = {},
) => open('findPackage/pages/themeDetail/themeDetail', { dynamic_id, user_id }, isOpenedFromAuthor)

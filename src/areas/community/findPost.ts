import { unwrap } from '@/api/reply'
import { getPostDetail } from './api/community'
import { isExistingPost } from './records/post'
import type { Post } from './records/post'

/** Loads the latest version of a post. Returns null if the post was deleted, so that a deleted post isn't edited or saved. */
export async function findPost(dynamic_id: string): Promise<Post | null> {
  const post = await unwrap(getPostDetail(dynamic_id))
  return isExistingPost(post) ? { ...post, dynamic_id } : null
}

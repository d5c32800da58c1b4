import { unwrap } from '@/api/reply'
import { getPostDetail } from './api/community'
import { isExistingPost } from './records/post'
import type { Post } from './records/post'

/** A post to be changed, as it stands by now. The form of one that is gone would write over whatever has its id. */
export async function findPost(dynamic_id: string): Promise<Post | null> {
  const post = await unwrap(getPostDetail(dynamic_id))
  return isExistingPost(post) ? { ...post, dynamic_id } : null
}

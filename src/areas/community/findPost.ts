import { unwrap } from '@/api/reply'
import { getDynamicDetail } from './api/community'
import { isThere } from './records/post'
import type { Dynamic } from './records/post'

/** A post to be changed, as it stands by now. The form of one that is gone would write over whatever has its id. */
export async function findPost(dynamic_id: string): Promise<Dynamic | null> {
  const post = await unwrap(getDynamicDetail(dynamic_id))
  return isThere(post) ? { ...post, dynamic_id } : null
}

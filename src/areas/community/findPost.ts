import { taken } from '@/api/reply'
import { getDynamicDetail } from './api/community'
import type { Dynamic } from './records/post'

/**
 * A post to be changed, as it stands by now. Some back ends answer with an empty record for one that is gone: its form would
 * write over whatever has that id.
 */
export async function findPost(dynamic_id: string): Promise<Dynamic | null> {
  const post = await taken(getDynamicDetail(dynamic_id))
  return post?.title || post?.content ? { ...post, dynamic_id } : null
}

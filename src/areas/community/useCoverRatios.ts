import { loadPictureSize } from '@/platform/loadPictureSize'
import { limitCoverRatio } from './records/creation'
import type { Creation } from './records/creation'
import { picturesOf, videoOf } from './records/post'
import type { Post } from './records/post'

async function loadCoverRatio(cover: string): Promise<number> {
  const size = await loadPictureSize(cover)
  return limitCoverRatio(size && size.height / size.width)
}

/**
 * Returns a function that adds `coverRatio` to each post: the height of the cover divided by its width. The function waits a
 * short time for the sizes of the covers, so that cards don't change their height later.
 */
export function useCoverRatios(): (posts: readonly Post[]) => Promise<Creation[]> {
  const frames = new Map<string, Promise<number>>()
  async function coverRatioOf(post: Post) {
    const [cover] = picturesOf(post)
    if (!cover) return videoOf(post) ? limitCoverRatio() : 0
    if (!frames.has(cover)) frames.set(cover, loadCoverRatio(cover))
    return frames.get(cover)!
  }
  return (posts: readonly Post[]): Promise<Creation[]> =>
    Promise.all(posts.map(async (post) => ({ ...post, coverRatio: await coverRatioOf(post) })))
}

import { pictureSize } from '@/platform/pictureSize'
import { frameOf } from './records/creation'
import type { Creation } from './records/creation'
import { picturesOf, videoOf } from './records/post'
import type { Dynamic } from './records/post'

async function frameFor(cover: string): Promise<number> {
  const size = await pictureSize(cover)
  return frameOf(size && size.height / size.width)
}

/**
 * Covers come without their sizes. Their cards wait until these are known, so that none of them moves later; a cover keeps
 * the frame that it has got once.
 */
export function useCovers() {
  const frames = new Map<string, Promise<number>>()
  async function coverRatioOf(post: Dynamic) {
    const [cover] = picturesOf(post)
    if (!cover) return videoOf(post) ? frameOf() : 0
    if (!frames.has(cover)) frames.set(cover, frameFor(cover))
    return frames.get(cover)!
  }
  return (posts: readonly Dynamic[]): Promise<Creation[]> =>
    Promise.all(posts.map(async (post) => ({ ...post, coverRatio: await coverRatioOf(post) })))
}

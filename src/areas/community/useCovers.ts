import { pictureShape } from '@/platform/pictureShape'
import { frameOf } from './records/creation'
import type { Creation } from './records/creation'
import { picturesOf } from './records/post'
import type { Dynamic } from './records/post'

/**
 * Covers come without their sizes. Their cards wait until they are known, so that none of them moves later; a cover keeps
 * the frame that it has got once.
 */
export function useCovers() {
  const frames = new Map<string, Promise<number>>()
  function frameFor(cover = '') {
    if (!frames.has(cover))
      frames.set(cover, cover ? pictureShape(cover).then(frameOf) : Promise.resolve(frameOf()))
    return frames.get(cover)!
  }
  return (posts: readonly Dynamic[]): Promise<Creation[]> =>
    Promise.all(posts.map(async (post) => ({ ...post, shape: await frameFor(picturesOf(post)[0]) })))
}

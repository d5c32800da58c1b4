import { shallowReactive } from 'vue'
import type { Code } from '@/common/codes'
import { getUser } from '@/store/service'

/**
 * What the user has said about a post, a comment or an author since the app was opened. Lists are asked for without his
 * name, so their rows cannot tell; what he has done on one page shows on all others by this.
 */
function marks() {
  const known = shallowReactive(new Map<string, boolean>())
  // Phones are shared.
  const keyOf = (id: Code) => `${getUser()?.id} ${id}`
  return {
    of: (id: Code) => known.get(keyOf(id)),
    set: (id: Code, on: boolean) => void known.set(keyOf(id), on),
  }
}

/** By the id of the post or the comment. */
export const praises = marks()
/** By the id of the author. */
export const follows = marks()

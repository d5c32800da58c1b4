import { shallowReactive } from 'vue'
import { isEmpty, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import { getUser } from '@/store/service'

/**
 * What the user has said about a post, a comment or an author since the app was opened. Lists are asked for without his
 * name, so their rows cannot tell; what he has done on one page shows on all others by this.
 */
function createMarks() {
  const known = shallowReactive(new Map<string, boolean>())
  // Phones are shared.
  const keyOf = (id: Code) => `${getUser()?.id} ${id}`
  const get = (id: Code) => known.get(keyOf(id))
  const set = (id: Code, on: boolean) => void known.set(keyOf(id), on)
  return {
    get,
    set,
    /** Takes note of what an answer says that is asked for now. What the user says before it comes is newer. */
    startRead(id: Code) {
      const before = get(id)
      return (on: Code | null | undefined) => {
        if (!isEmpty(on) && get(id) === before) set(id, isOn(on))
      }
    },
  }
}

/** By the id of the post, or "comment 12": comments have numbers of their own. */
export const praises = createMarks()
/** By the id of the author. */
export const follows = createMarks()

import { shallowReactive } from 'vue'
import { isEmpty, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import { getUser } from '@/store/service'

/**
 * Creates a store that remembers the user's likes or follows until the app is closed. Pages need this store, because the lists
 * from the back end don't contain the user's likes.
 */
function createMarks() {
  const known = shallowReactive(new Map<string, boolean>())
  // Several users may share a phone, so the key contains the user's id.
  const keyOf = (id: Code) => `${getUser()?.id} ${id}`
  const get = (id: Code) => known.get(keyOf(id))
  const set = (id: Code, on: boolean) => void known.set(keyOf(id), on)
  /** Keys of the marks that `change` is sending. */
  const pending = new Set<string>()
  return {
    get,
    set,
    isPending: (id: Code) => pending.has(keyOf(id)),
    /** Changes the mark at once, and changes it back if `send` fails. */
    async change<Reply>(id: Code, on: boolean, send: () => Promise<Reply>): Promise<Reply> {
      pending.add(keyOf(id))
      set(id, on)
      try {
        return await send()
      } catch (failure) {
        set(id, !on)
        throw failure
      } finally {
        pending.delete(keyOf(id))
      }
    },
    /**
     * Call `startRead` before loading a record, and call the returned function with the loaded value. The value is ignored if a
     * like or follow was sent in the meantime, because the value can be older.
     */
    startRead(id: Code) {
      const before = get(id)
      const wasPending = pending.has(keyOf(id))
      return (on: Code | null | undefined) => {
        if (!isEmpty(on) && !wasPending && get(id) === before) set(id, isOn(on))
      }
    },
  }
}

/**
 * Posts and comments that the user likes, by id. Ids of comments begin with "comment", because a post and a comment can have the
 * same id.
 */
export const praises = createMarks()
/** Authors whom the user follows, by the author's id. */
export const follows = createMarks()

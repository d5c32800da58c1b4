import { reactive, shallowRef } from 'vue'
import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { showFailure } from '@/components/requests/useAction'
import { useRecord } from '@/components/requests/useRecord'
import { toast } from '@/platform/dialogs'
import { getUser } from '@/store/service'
import { phpDiscussFavorite, phpLessonIsFavorite } from './api/learning'

/** Favourite button of a course. The button changes immediately when tapped, and changes back if saving fails. */
export function useFavoriteCourse(lesson_id: string): { isOn: boolean; toggle: () => Promise<void> } {
  const fields = () => ({ lesson_id, user_id: getUser()?.id })
  const isOn = shallowRef(false)
  let pendingRequests = 0
  const stored = useRecord(() => phpLessonIsFavorite(fields()), {
    onData: (data) => pendingRequests || (isOn.value = is(data?.isFavorite, 1)),
  })

  const flip = () => (isOn.value = !isOn.value)

  const isKnown = () => Boolean(stored.data) || stored.isEmpty

  async function toggle() {
    const isWanted = !isOn.value
    // The request toggles the favourite in the back end, so the stored value must be known.
    if (!isKnown()) await stored.load()
    if (!isKnown()) return toast(stored.failure)
    if (isOn.value === isWanted) return toast('已收藏')
    pendingRequests++
    toast(flip() ? '收藏成功' : '取消收藏', { time: 3000 })
    try {
      await unwrap(phpDiscussFavorite({ ...fields(), type: 1 }))
    } catch (failure) {
      flip()
      showFailure(failure)
    }
    // If the response was lost, the result is unknown, so the current value is loaded.
    if (!--pendingRequests) await stored.load()
  }
  return reactive({ isOn, toggle })
}

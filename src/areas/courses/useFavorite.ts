import { reactive, shallowRef } from 'vue'
import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { tell } from '@/components/requests/useAction'
import { useRecord } from '@/components/requests/useRecord'
import { toast } from '@/platform/dialogs'
import { getUser } from '@/store/service'
import { phpDiscussFavorite, phpLessonIsFavorite } from './api/learning'

/** The star of a course. It turns with the tap, and back when the back end hasn't done it. */
export function useFavorite(lesson_id: string) {
  const fields = () => ({ lesson_id, user_id: getUser()?.id })
  const isOn = shallowRef(false)
  let underWay = 0
  const stored = useRecord(() => phpLessonIsFavorite(fields()), {
    keep: (data) => underWay || (isOn.value = is(data?.isFavorite, 1)),
  })

  const turn = () => (isOn.value = !isOn.value)

  async function toggle() {
    underWay++
    toast(turn() ? '收藏成功' : '取消收藏', { time: 3000 })
    try {
      await unwrap(phpDiscussFavorite({ ...fields(), type: 1 }))
    } catch (failure) {
      turn()
      tell(failure)
    }
    // The call turns what is stored, whatever that is, and its answer may have been lost.
    if (!--underWay) await stored.load()
  }
  return reactive({ isOn, toggle })
}

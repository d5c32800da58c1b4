import { computed, reactive } from 'vue'
import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { toggleShownValue } from '@/components/requests/toggleShownValue'
import { useAction } from '@/components/requests/useAction'
import { useRecord } from '@/components/requests/useRecord'
import { toast } from '@/platform/dialogs'
import { getUser } from '@/store/service'
import { phpDiscussFavorite, phpLessonIsFavorite } from './api/learning'

/** State of the favourite button of a course. */
export function useFavoriteCourse(lesson_id: string): { isOn: boolean; toggle: () => Promise<void> } {
  const fields = () => ({ lesson_id, user_id: getUser()?.id })
  const stored = useRecord(() => phpLessonIsFavorite(fields()))
  const isOn = computed(() => is(stored.data?.isFavorite, 1))

  const { act: toggle } = useAction(async () => {
    const wasOn = isOn.value
    await toggleShownValue(
      wasOn,
      async () => is((await unwrap(phpLessonIsFavorite(fields())))?.isFavorite, 1),
      () => unwrap(phpDiscussFavorite({ ...fields(), type: 1 })),
    )
    toast(wasOn ? '取消收藏' : '收藏成功', { time: 3000 })
    await stored.load()
  })
  return reactive({ isOn, toggle })
}

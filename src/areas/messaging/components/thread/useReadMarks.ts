import { computed, onScopeDispose, watch } from 'vue'
import { quietly } from '@/api/requestContext'
import { isInForeground, onForeground } from '@/platform/foreground'
import { onHide, useShown } from '@/platform/router'
import { currentLogin } from '@/store/service'
import { init, talkOf } from '../../service/initIm'

/** Marks a chat as read on the way in and out, and whenever something comes while the user looks at it. */
export function useReadMarks(conversationID: string): void {
  const login = currentLogin()
  const shown = useShown()

  async function markRead() {
    // Whoever signs out leaves the page, too.
    if (login !== currentLogin()) return
    const service = await quietly(init)
    await service.setMessageRead(conversationID)
  }
  const mark = () => void markRead().catch(() => undefined)
  const markSeen = () => shown.value && isInForeground() && mark()

  const unread = computed(() => talkOf(conversationID)?.unreadCount)
  /** Whoever leaves several pages at once has not seen what came in a chat below them. */
  let isLeftLast = false
  watch(
    [shown, unread],
    ([isShown, count]) => {
      isLeftLast = isShown
      if (count !== 0) markSeen()
    },
    { immediate: true },
  )
  onForeground(() => unread.value && markSeen())
  onHide(mark)
  onScopeDispose(() => isLeftLast && mark())
}

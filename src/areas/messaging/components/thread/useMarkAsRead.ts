import { computed, onScopeDispose, watch } from 'vue'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { isInForeground, onForeground } from '@/platform/foreground'
import { onHide, useIsPageVisible } from '@/platform/router'
import { currentLoginNumber } from '@/store/service'
import { init, findConversation } from '../../service/initIm'

/** Marks a chat as read on the way in and out, and whenever something comes while the user looks at it. */
export function useMarkAsRead(conversationID: string): void {
  const login = currentLoginNumber()
  const shown = useIsPageVisible()

  async function markRead() {
    // Whoever signs out leaves the page, too.
    if (login !== currentLoginNumber()) return
    const service = await runWithoutErrorMessages(init)
    await service.setMessageRead(conversationID)
  }
  const markReadQuietly = () => void markRead().catch(() => undefined)
  const markReadIfVisible = () => shown.value && isInForeground() && markReadQuietly()

  const unread = computed(() => findConversation(conversationID)?.unreadCount)
  /** Whoever leaves several pages at once has not seen what came in a chat below them. */
  let isLeftLast = false
  watch(
    [shown, unread],
    ([isShown, count]) => {
      isLeftLast = isShown
      if (count !== 0) markReadIfVisible()
    },
    { immediate: true },
  )
  onForeground(() => unread.value && markReadIfVisible())
  onHide(markReadQuietly)
  onScopeDispose(() => isLeftLast && markReadQuietly())
}

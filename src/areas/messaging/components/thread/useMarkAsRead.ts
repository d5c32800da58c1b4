import { computed, onScopeDispose, watch } from 'vue'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { isInForeground, onForeground } from '@/platform/foreground'
import { onHide, useIsPageVisible } from '@/platform/router'
import { currentLoginNumber } from '@/store/service'
import { init, findConversation } from '../../service/initIm'

/** Marks a chat as read when it opens or closes, and when a message arrives while the chat is visible. */
export function useMarkAsRead(conversationID: string): void {
  const login = currentLoginNumber()
  const shown = useIsPageVisible()

  async function markRead() {
    // If another user has signed in meanwhile, the chat must not be marked as read in that user's name.
    if (login !== currentLoginNumber()) return
    const service = await runWithoutErrorMessages(init)
    await service.setMessageRead(conversationID)
  }
  const markReadQuietly = () => void markRead().catch(() => undefined)
  const markReadIfVisible = () => shown.value && isInForeground() && markReadQuietly()

  const unread = computed(() => findConversation(conversationID)?.unreadCount)
  /** Whether the chat was visible until the user closed it. Otherwise, closing the chat doesn't mark it as read. */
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

import { computed, reactive } from 'vue'
import type { WritableComputedRef } from 'vue'
import { currentLoginNumber } from '@/store/service'

const messageDrafts = reactive(new Map<string, string>())

/** What is being typed in a chat. Whoever leaves it for another one finds it again. */
export function useMessageDraft(conversationID: string): WritableComputedRef<string> {
  const chat = `${currentLoginNumber()} ${conversationID}`
  return computed({
    get: () => messageDrafts.get(chat) ?? '',
    set: (text) => void messageDrafts.set(chat, text),
  })
}

import { computed, reactive } from 'vue'
import type { WritableComputedRef } from 'vue'
import { useInterruptedInput } from '@/components/forms/useInterruptedInput'
import { currentLoginNumber } from '@/store/service'

const messageDrafts = reactive(new Map<string, string>())

/** Unsent text of a chat. The text is kept if the user switches to another chat. */
export function useMessageDraft(conversationID: string): WritableComputedRef<string> {
  const chat = `${currentLoginNumber()} ${conversationID}`
  const text = computed({
    get: () => messageDrafts.get(chat) ?? '',
    set: (text) => void messageDrafts.set(chat, text),
  })
  useInterruptedInput({ data: reactive({ text }), before: { text: '' } })
  return text
}

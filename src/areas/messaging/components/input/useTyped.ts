import { computed, reactive } from 'vue'
import { currentLogin } from '@/store/service'

const typed = reactive(new Map<string, string>())

/** What is being typed in a chat. Whoever leaves it for another one finds it again. */
export function useTyped(conversationID: string) {
  const chat = `${currentLogin()} ${conversationID}`
  return computed({
    get: () => typed.get(chat) ?? '',
    set: (text) => void typed.set(chat, text),
  })
}

import { reactive } from 'vue'
import type { NoticeCategory } from '@/areas/messaging/api/messages'

/** Reactive state that all pages share. */
export const store = reactive({
  message_unread_count: 0,
  message_box: [] as readonly NoticeCategory[],
})

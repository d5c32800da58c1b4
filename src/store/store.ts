import { reactive } from 'vue'
import type { NoticeCategory } from '@/areas/messaging/api/messages'

/** Fields that every screen can read and write while the app runs. */
export const store = reactive({
  message_unread_count: 0,
  message_box: [] as readonly NoticeCategory[],
})

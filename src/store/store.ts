import { reactive } from 'vue'

/** Fields that every screen can read and write while the app runs. */
export const store = reactive({
  message_unread_count: 0,
})

import { onUnmounted } from 'vue'
import { getMessage } from '@/areas/messaging/api/messages'
import type { NoticeCategory } from '@/areas/messaging/api/messages'
import { momentOf } from '@/common/dates'
import { playSound } from '@/platform/audio'
import { readText, write } from '@/platform/storage'
import { getUser, getUserSetting, isKind } from '@/store/service'
import type { SysUser } from '@/store/service'
import { store } from '@/store/store'

const INTERVAL = 5000

/** Asks for the user's notices as long as the page lives, also while others lie above it. */
export function pollNoticeBox(): void {
  // What is there may be that of whoever has signed out.
  Object.assign(store, { message_unread_count: 0, message_box: [] })
  let asked = 0
  /** Which poll was the newest to be answered. */
  let answered = 0
  async function poll() {
    const user = getUser()
    if (!user) return
    const mine = ++asked
    const { code, data } = await getMessage(boxOf(user))
    if (code !== 0 || mine < answered) return
    answered = mine
    store.message_unread_count = Number(data?.unreadCount ?? 0)
    store.message_box = data?.categories ?? []
    hear(store.message_box)
  }
  void poll()
  const timer = setInterval(poll, INTERVAL)
  onUnmounted(() => {
    // What still comes is for nobody.
    answered = Infinity
    clearInterval(timer)
  })
}

function boxOf(user: SysUser): Parameters<typeof getMessage>[0] {
  const { id: userId, shopId } = user
  if (isKind(user, 'administrator')) return { userId, level: 3 }
  return { userId, level: isKind(user, 'shopkeeper') ? 4 : 2, shopId }
}

/** Lets the first category be heard that has something new since the last time. */
function hear(categories: readonly NoticeCategory[]): void {
  const last = Number(readText('lastMessageTime') ?? 0)
  const news = categories.find(({ firstMessage }) => momentOf(firstMessage?.createdTime ?? '') > last)
  if (!news) return
  write('lastMessageTime', String(momentOf(news.firstMessage!.createdTime!)))
  const sound = news.firstMessage!.extras?.mp3_url
  if (sound && getUserSetting().noticeSound) playSound(sound)
}

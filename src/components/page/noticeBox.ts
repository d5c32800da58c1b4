import { onUnmounted } from 'vue'
import { getMessage, noticeAudience } from '@/areas/messaging/api/messages'
import type { NoticeCategory } from '@/areas/messaging/api/messages'
import { timestampOf } from '@/common/dates'
import { playSound } from '@/platform/audio'
import { onReturn } from '@/platform/router'
import { readText, write } from '@/platform/storage'
import { currentLogin, getUser, getUserSetting } from '@/store/service'
import { store } from '@/store/store'

const INTERVAL = 5000

/** How many pages with the bottom bar are alive: they share one poll. */
let bars = 0
let timer: ReturnType<typeof setInterval> | undefined
/** Whose notices are in the store. */
let login: number | undefined
let asked = 0
/** Which poll was the newest to be answered. */
let answered = 0

/** Asks for the user's notices as long as a page with the bottom bar lives, also while others lie above it. */
export function pollNoticeBox(): void {
  if (!bars++) start()
  // Some may have been read on the page above.
  onReturn(poll)
  onUnmounted(() => {
    if (!--bars) clearInterval(timer)
  })
}

function start(): void {
  if (login !== currentLogin()) Object.assign(store, { message_unread_count: 0, message_box: [] })
  login = currentLogin()
  void poll()
  timer = setInterval(poll, INTERVAL)
}

async function poll(): Promise<void> {
  const user = getUser()
  if (!user) return
  const mine = ++asked
  const { code, data } = await getMessage(noticeAudience(user))
  if (code !== 0 || mine < answered) return
  answered = mine
  store.message_unread_count = Number(data?.unreadCount ?? 0)
  store.message_box = data?.categories ?? []
  hear(store.message_box)
}

/** Lets the first category be heard that has something new since the last time. */
function hear(categories: readonly NoticeCategory[]): void {
  const last = Number(readText('lastMessageTime') ?? 0)
  const news = categories.find(({ firstMessage }) => timestampOf(firstMessage?.createdTime ?? '') > last)
  if (!news) return
  write('lastMessageTime', String(timestampOf(news.firstMessage!.createdTime!)))
  const sound = news.firstMessage!.extras?.mp3_url
  if (sound && getUserSetting().noticeSound) playSound(sound)
}

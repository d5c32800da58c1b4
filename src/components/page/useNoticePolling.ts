import { onUnmounted } from 'vue'
import { getMessage, noticeAudience } from '@/areas/messaging/api/messages'
import type { NoticeCategory } from '@/areas/messaging/api/messages'
import { timestampOf } from '@/common/dates'
import { playSound } from '@/platform/audio'
import { onReturn } from '@/platform/router'
import { storedText, storeValue } from '@/platform/storage'
import { currentLoginNumber, getUser, getUserSetting } from '@/store/service'
import { store } from '@/store/store'

const INTERVAL = 5000

/** How many pages with the bottom bar are alive: they share one poll. */
let tabBarCount = 0
let timer: ReturnType<typeof setInterval> | undefined
/** Whose notices are in the store. */
let polledLogin: number | undefined
let lastPoll = 0
/** Which poll was the newest to be answered. */
let lastAnsweredPoll = 0

/** Asks for the user's notices as long as a page with the bottom bar lives, also while others lie above it. */
export function useNoticePolling(): void {
  if (!tabBarCount++) startPolling()
  // Some may have been read on the page above.
  onReturn(loadNotices)
  onUnmounted(() => {
    if (!--tabBarCount) clearInterval(timer)
  })
}

function startPolling(): void {
  if (polledLogin !== currentLoginNumber()) Object.assign(store, { message_unread_count: 0, message_box: [] })
  polledLogin = currentLoginNumber()
  void loadNotices()
  timer = setInterval(loadNotices, INTERVAL)
}

async function loadNotices(): Promise<void> {
  const user = getUser()
  if (!user) return
  const mine = ++lastPoll
  const { code, data } = await getMessage(noticeAudience(user))
  if (code !== 0 || mine < lastAnsweredPoll) return
  lastAnsweredPoll = mine
  store.message_unread_count = Number(data?.unreadCount ?? 0)
  store.message_box = data?.categories ?? []
  playSoundOfNewNotice(store.message_box)
}

/** Lets the first category be heard that has something new since the last time. */
function playSoundOfNewNotice(categories: readonly NoticeCategory[]): void {
  const last = Number(storedText('lastMessageTime') ?? 0)
  const news = categories.find(({ firstMessage }) => timestampOf(firstMessage?.createdTime ?? '') > last)
  if (!news) return
  storeValue('lastMessageTime', String(timestampOf(news.firstMessage!.createdTime!)))
  const sound = news.firstMessage!.extras?.mp3_url
  if (sound && getUserSetting().noticeSound) playSound(sound)
}

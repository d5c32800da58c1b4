import { onUnmounted } from 'vue'
import { getMessage, noticeAudience } from '@/areas/messaging/api/messages'
import type { NoticeCategory } from '@/areas/messaging/api/messages'
import { timestampOf } from '@/common/dates'
import { playSound } from '@/platform/audio'
import { onReturn } from '@/platform/router'
import { startSteadyInterval } from '@/platform/steadyInterval'
import { storedText, storeValue } from '@/platform/storage'
import { currentLoginNumber, getUser, getUserSetting } from '@/store/service'
import { store } from '@/store/store'

const INTERVAL = 5000

/** Number of open pages with a tab bar. All of them share one timer for loading the notices. */
let tabBarCount = 0
let stopPolling = () => {}
/** Number of the login (`currentLoginNumber`) for which the store contains notices. */
let polledLogin: number | undefined
let lastPoll = 0
/** Number of the latest request with a response. If an earlier request gets its response later, the response is ignored. */
let lastAnsweredPoll = 0

/** Loads the user's notices every few seconds while a page with a tab bar is open, even if other pages cover it. */
export function useNoticePolling(): void {
  if (!tabBarCount++) startPolling()
  // Loads the notices when the user returns from another page, because the user may have read some of them there.
  onReturn(loadNotices)
  onUnmounted(() => {
    if (!--tabBarCount) stopPolling()
  })
}

function startPolling(): void {
  if (polledLogin !== currentLoginNumber()) Object.assign(store, { message_unread_count: 0, message_box: [] })
  polledLogin = currentLoginNumber()
  void loadNotices()
  // Shops leave the app open in a hidden tab and wait for the sound of a new order.
  stopPolling = startSteadyInterval(loadNotices, INTERVAL)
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

/** Plays a sound if there is a new notice. The first category with a new notice decides which sound. */
function playSoundOfNewNotice(categories: readonly NoticeCategory[]): void {
  const last = Number(storedText('lastMessageTime') ?? 0)
  const news = categories.find(({ firstMessage }) => timestampOf(firstMessage?.createdTime ?? '') > last)
  if (!news) return
  storeValue('lastMessageTime', String(timestampOf(news.firstMessage!.createdTime!)))
  const sound = news.firstMessage!.extras?.mp3_url
  if (sound && getUserSetting().noticeSound) playSound(sound)
}

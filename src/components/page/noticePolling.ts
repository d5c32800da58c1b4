import { getMessage, noticeAudience } from '@/areas/messaging/api/messages'
import type { NoticeCategory } from '@/areas/messaging/api/messages'
import { timestampOf } from '@/common/dates'
import { playSound } from '@/platform/audio'
import { runInOneTabAtATime } from '@/platform/browserTab'
import { startSteadyInterval } from '@/platform/steadyInterval'
import { storedText, storeValue } from '@/platform/storage'
import { currentLoginNumber, getUser, getUserSetting } from '@/store/service'
import { store } from '@/store/store'

const INTERVAL = 5000

/** Number of the login (`currentLoginNumber`) for which the store contains notices. */
let polledLogin: number | undefined
let lastPoll = 0
/** Number of the latest request with a response. If an earlier request gets its response later, the response is ignored. */
let lastAnsweredPoll = 0

/**
 * Loads the user's notices every few seconds, on all pages and in hidden tabs, because shops leave the app open and wait for the
 * sound of a new order.
 */
export const startNoticePolling = () => void startSteadyInterval(loadNotices, INTERVAL)

/** Loads the notices of the signed-in user, and plays a sound if there is a new notice. */
export async function loadNotices(): Promise<void> {
  if (polledLogin !== currentLoginNumber()) Object.assign(store, { message_unread_count: 0, message_box: [] })
  polledLogin = currentLoginNumber()
  const user = getUser()
  if (!user) return
  const mine = ++lastPoll
  const { code, data } = await getMessage(noticeAudience(user))
  if (code !== 0 || mine < lastAnsweredPoll) return
  lastAnsweredPoll = mine
  store.message_unread_count = Number(data?.unreadCount ?? 0)
  store.message_box = data?.categories ?? []
  await runInOneTabAtATime('notice sound', async () =>
    playSoundOfNewNotice(store.message_box, `lastMessageTime ${user.id}`),
  )
}

/**
 * Plays a sound if there is a new notice. The first category with a new notice decides which sound.
 * All tabs of a user share the time of the last notice, so that only one of them plays the sound. `timeKey` is the storage key of
 * this time. A tab that isn't allowed to play sounds leaves the notice to the other tabs.
 */
function playSoundOfNewNotice(categories: readonly NoticeCategory[], timeKey: string): void {
  // Earlier versions of the app stored one time for all users.
  const last = Number(storedText(timeKey) ?? storedText('lastMessageTime') ?? 0)
  const timeOf = ({ firstMessage }: NoticeCategory) => timestampOf(firstMessage?.createdTime ?? '')
  const news = categories.find((category) => timeOf(category) > last)
  if (!news) return
  const sound = news.firstMessage!.extras?.mp3_url
  const isRefused = sound && getUserSetting().noticeSound && !playSound(sound)
  if (!isRefused) storeValue(timeKey, String(timeOf(news)))
}

import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import { isUserOfKind } from '@/store/service'
import type { SysUser } from '@/store/service'

export const putMessageRead = (id: string) =>
  restRequest({ url: path`/message/message/read/${id}`, method: 'PUT', data: {} })

/** Sends a push notification about a group message to the phones of the given users. */
export const jpushMessage = (data: {
  userIds: string[]
  /** Text of the notification. Only set for text messages. */
  alert?: string
  title: string
  extras: { message: { conversationID: string; name: string } }
}) => restRequest({ url: '/message/jpush/pushSimpleAlert', method: 'POST', data })

/** Loads a user's messages from the app's former chat service. The response is JSON text with the list `messages`. */
export const getJiguangMessages = (data: {
  userName: string
  beginTime: string
  endTime: string
}): Promise<ReplyEnvelope<string>> => restRequest({ url: '/mall/jiguang/messages', data })

/** Category of notices in the user's inbox. */
export interface NoticeCategory {
  name: string
  code: string
  icon?: string
  unreadCount?: number
  /** Newest notice of the category. */
  firstMessage?: {
    eventName?: string
    createdTime?: string
    extras?: { mp3_url?: string }
  }
}

export interface NoticeRecord {
  id: string
  eventName?: string | null
  messageContent?: string | null
  createdTime?: string | null
  userRead?: boolean | null
  /** `page` is the path and query of the page that the notice opens. */
  extras?: { page?: string | null } | null
  eventCode?: string | null
  /** Ids and codes of the record that the notice is about, separated by commas. */
  bizId?: string | null
}

interface NoticeAudience {
  userId: string
  level: 2 | 3 | 4
  shopId?: string
}

/**
 * Returns the request parameters for loading the user's notices. `level` 3: administrators, 4: shop owners, 2: other staff.
 * `shopId` is the user's own shop, even if another shop is selected.
 */
export function noticeAudience(user: SysUser): NoticeAudience {
  const { id: userId, shopId } = user
  if (isUserOfKind(user, 'administrator')) return { userId, level: 3 }
  // For staff without a shop, `shopId` is null. The request would contain the text "null", so the field is left out.
  return { userId, level: isUserOfKind(user, 'shopkeeper') ? 4 : 2, shopId: shopId || undefined }
}

export const getMessage = (
  data: NoticeAudience,
): Promise<ReplyEnvelope<{ unreadCount?: number; categories?: NoticeCategory[] }>> =>
  restRequest({
    url: '/message/message/messageBox',
    data,
    quiet: true,
  })

export const getMessagePage = (
  data: { current: number; size: number } & NoticeAudience & { categoryCode: string },
): Promise<ReplyEnvelope<{ records?: NoticeRecord[]; total?: number }>> =>
  restRequest({ url: '/message/message/page', data })

import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import { isUserOfKind } from '@/store/service'
import type { SysUser } from '@/store/service'

export const putMessageRead = (id: string) =>
  restRequest({ url: path`/message/message/read/${id}`, method: 'PUT', data: {} })

/** Shows a group's message on the phones of its members. */
export const jpushMessage = (data: {
  userIds: string[]
  /** Only texts have one. */
  alert?: string
  title: string
  extras: { message: { conversationID: string; name: string } }
}) => restRequest({ url: '/message/jpush/pushSimpleAlert', method: 'POST', data })

/** What a user wrote and got on the earlier messaging service: JSON text with the list `messages`. */
export const getJiguangMessages = (data: {
  userName: string
  beginTime: string
  endTime: string
}): Promise<ReplyEnvelope<string>> => restRequest({ url: '/mall/jiguang/messages', data })

/** Notices of one kind in the user's box. */
export interface NoticeCategory {
  name: string
  code: string
  icon?: string
  unreadCount?: number
  /** The newest one. */
  firstMessage?: {
    eventName?: string
    createdTime?: string
    extras?: { mp3_url?: string }
  }
}

/** One notice of a category. */
export interface NoticeRecord {
  id: string
  eventName?: string | null
  messageContent?: string | null
  createdTime?: string | null
  userRead?: boolean | null
  /** `page` is what the notice leads to, with its query. */
  extras?: { page?: string | null } | null
  eventCode?: string | null
  /** What it is about: ids and codes, joined by commas. */
  bizId?: string | null
}

interface NoticeAudience {
  userId: string
  level: 2 | 3 | 4
  shopId?: string
}

/** At level 3 the notices for the whole tenant, at 4 a shopkeeper's, at 2 anybody else's; the current shop doesn't matter. */
export function noticeAudience(user: SysUser): NoticeAudience {
  const { id: userId, shopId } = user
  if (isUserOfKind(user, 'administrator')) return { userId, level: 3 }
  // Staff without a shop have null there, which would be sent as a word.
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

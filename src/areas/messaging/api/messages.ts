import { request } from '@/api/layers'
import { path } from '@/common/query'

export const putMessageRead = (id: string) =>
  request({ url: path`/message/message/read/${id}`, method: 'PUT', data: {}, showLoading: true })

/** Shows a group's message on the phones of its members. */
export const jpushMessage = (data: {
  userIds: string[]
  /** Only texts have one. */
  alert?: string
  title: string
  extras: { message: { conversationID: string; name: string } }
}) => request({ url: '/message/jpush/pushSimpleAlert', method: 'POST', data })

/** What a user wrote and got on the earlier messaging service: JSON text with the list `messages`. */
export const getJiguangMessages = (data: { userName: string; beginTime: string; endTime: string }) =>
  request<string>({ url: '/mall/jiguang/messages', data })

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

/** At level 3 the notices for the whole tenant, at 4 a shopkeeper's, at 2 anybody else's. */
export const getMessage = (data: { userId: string; level: 2 | 3 | 4; shopId?: string }) =>
  request<{ unreadCount?: number; categories?: NoticeCategory[] }>({
    url: '/message/message/messageBox',
    data,
    quiet: true,
  })

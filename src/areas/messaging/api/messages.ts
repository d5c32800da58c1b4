import { request } from '@/api/layers'
import { path } from '@/common/query'

export const putMessageRead = (id: string) =>
  request({ url: path`/message/message/read/${id}`, method: 'PUT', data: {}, showLoading: true })

/** Shows a group's message on the phones of its members. */
export const jpushMessage = (data: {
  userIds: string[]
  alert: string
  title: string
  extras: { message: { conversationID: string; name: string } }
}) => request({ url: '/message/jpush/pushSimpleAlert', method: 'POST', data })

/** What a user wrote and got on the earlier messaging service: JSON text with the list `messages`. */
export const getJiguangMessages = (data: { userName: string; beginTime: string; endTime: string }) =>
  request<string>({ url: '/mall/jiguang/messages', data })

import type { Message } from '@tencentcloud/chat'
import { webAddress } from '@/platform/addresses'
import type { ChatMessage, Content } from '../../records/chat'
import type { Kind, Payloads } from './payloads'
import { noticeText, tipText } from './tips'

const onTheWeb = (...urls: (string | undefined)[]) => urls.find((url) => url && webAddress(url))

/** How each kind of message is drawn. */
const contents: { [One in keyof Payloads]: (payload: Payloads[One]) => Content } = {
  TIMTextElem: ({ text }) => ({ type: 'text', payload: { text } }),
  TIMImageElem: ({ imageInfoArray: [{ url, imageUrl, width, height } = {}] }) => ({
    type: 'image',
    payload: { url: onTheWeb(url, imageUrl) ?? '', width: width || undefined, height: height || undefined },
  }),
  TIMSoundElem: ({ url, remoteAudioUrl, second }) => ({
    type: 'audio',
    payload: { url: onTheWeb(url, remoteAudioUrl) ?? '', second },
  }),
  TIMVideoFileElem: ({ videoUrl, remoteVideoUrl, thumbUrl, remoteThumbUrl }) => ({
    type: 'video',
    payload: {
      videoUrl: onTheWeb(videoUrl, remoteVideoUrl) ?? '',
      thumbUrl: onTheWeb(thumbUrl, remoteThumbUrl),
    },
  }),
  TIMLocationElem: ({ description, longitude, latitude }) => ({
    type: 'location',
    payload: { description, longitude, latitude },
  }),
  TIMCustomElem: ({ data, description, extension }) => ({
    type: 'custom',
    payload: { data, description, extension },
  }),
  TIMGroupTipElem: (tip) => ({ type: 'tip', payload: { text: tipText(tip) } }),
  TIMGroupSystemNoticeElem: (notice) => ({ type: 'tip', payload: { text: noticeText(notice) } }),
}

/** A card of no kind that the app draws. */
const unsupported: Content = { type: 'custom', payload: { data: '', description: '', extension: '' } }

interface Written extends Pick<Message, 'payload' | 'isRevoked'> {
  type: Message['type'] | Kind
}

/** What a message says. Stickers, files and forwarded talks are not drawn. */
export function contentOf({ type, payload, isRevoked }: Written): Content {
  if (isRevoked) return { type: 'tip', payload: { text: '消息已撤回' } }
  const read = (contents as Record<string, (payload: unknown) => Content>)[type]
  return payload && read ? read(payload) : unsupported
}

/** The sender's own name for a message travels beside it, where other apps may keep something, too. */
export const dataWith = (key: string) => JSON.stringify({ key })

export function keyOf({ cloudCustomData }: Pick<Message, 'cloudCustomData'>): string | undefined {
  try {
    const { key } = Object(JSON.parse(cloudCustomData)) as { key?: unknown }
    return typeof key === 'string' ? key : undefined
  } catch {
    return undefined
  }
}

export function messageOf(message: Message): ChatMessage {
  const { ID, conversationID, from, nick, avatar, time, flow } = message
  return {
    ...contentOf(message),
    ID,
    key: keyOf(message),
    conversationID,
    from,
    nick,
    avatar,
    time,
    isMine: flow === 'out',
  }
}

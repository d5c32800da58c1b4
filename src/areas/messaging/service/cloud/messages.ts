/*
 * Translates between the SDK's messages and the app's chat records. An incoming message passes
 * through `toChatMessage`, which gets the content from the converter for its type and the key from
 * its custom data. Content without a converter turns into a placeholder, so a list of mixed
 * messages can still be shown. `toCustomDataWithKey` writes the JSON that `readMessageKey` parses,
 * so the two must change together.
 */
import type { Message as SdkMessage } from '@tencentcloud/chat'
import { parseWebUrl } from '@/platform/addresses'
import type { ChatMessage, MessageContent } from '../../records/chat'
import type { Kind, Payloads } from './payloads'
import { personalGroupNoticeText, groupTipText } from './tips'

/**
 * Returns the address itself, not the parsed result. The order of the arguments sets the
 * preference, and missing or empty ones are skipped. If none is a web address, the result is
 * undefined.
 */
const firstWebAddress = (...urls: (string | undefined)[]) => urls.find((url) => url && parseWebUrl(url))

/** Functions that convert the payloads of the SDK's message types. */
const contentConverters: { [One in keyof Payloads]: (payload: Payloads[One]) => MessageContent } = {
  TIMTextElem: ({ text }) => ({ type: 'text', payload: { text } }),
  // The default `{}` covers an empty list: the URL becomes '' and both sizes undefined. A size of
  // 0 becomes undefined too.
  TIMImageElem: ({ imageInfoArray: [{ url, imageUrl, width, height } = {}] }) => ({
    type: 'image',
    payload: {
      url: firstWebAddress(url, imageUrl) ?? '',
      width: width || undefined,
      height: height || undefined,
    },
  }),
  TIMSoundElem: ({ url, remoteAudioUrl, second }) => ({
    type: 'audio',
    payload: { url: firstWebAddress(url, remoteAudioUrl) ?? '', second },
  }),
  TIMVideoFileElem: ({ videoUrl, remoteVideoUrl, thumbUrl, remoteThumbUrl }) => ({
    type: 'video',
    payload: {
      videoUrl: firstWebAddress(videoUrl, remoteVideoUrl) ?? '',
      thumbUrl: firstWebAddress(thumbUrl, remoteThumbUrl),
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
  TIMGroupTipElem: (tip) => ({ type: 'tip', payload: { text: groupTipText(tip) } }),
  TIMGroupSystemNoticeElem: (notice) => ({ type: 'tip', payload: { text: personalGroupNoticeText(notice) } }),
}

/** Content for messages that the app can't display. The chat shows "[自定义消息]" instead. */
const unsupportedContent: MessageContent = {
  type: 'custom',
  payload: { data: '', description: '', extension: '' },
}

interface SdkMessageBody extends Pick<SdkMessage, 'payload' | 'isRevoked'> {
  type: SdkMessage['type'] | Kind
}

/** Converts the content of an SDK message. Stickers, files and forwarded chats aren't supported. */
export function toMessageContent({ type, payload, isRevoked }: SdkMessageBody): MessageContent {
  // Comes before the lookup, so a recalled message of any type becomes a tip and its payload isn't
  // read.
  if (isRevoked) return { type: 'tip', payload: { text: '消息已撤回' } }
  // The cast admits types without a converter, for which the lookup gives undefined.
  const read = (contentConverters as Record<string, (payload: unknown) => MessageContent>)[type]
  // The converters destructure their argument and would throw without a payload, so a missing one
  // also leads to the placeholder.
  return payload && read ? read(payload) : unsupportedContent
}

/** Returns the custom data of a message: JSON text with the key that the sender's app has given to the message. */
export const toCustomDataWithKey = (key: string): string => JSON.stringify({ key })

export function readMessageKey({ cloudCustomData }: Pick<SdkMessage, 'cloudCustomData'>): string | undefined {
  try {
    // `Object` turns a parsed `null` into an empty object, which can be destructured without an
    // error.
    const { key } = Object(JSON.parse(cloudCustomData)) as { key?: unknown }
    return typeof key === 'string' ? key : undefined
  } catch {
    // Empty or non-JSON custom data ends here, because `JSON.parse` throws. Such a message just
    // has no key.
    return undefined
  }
}

export function toChatMessage(message: SdkMessage): ChatMessage {
  const { ID, conversationID, from, nick, avatar, time, flow } = message
  return {
    ...toMessageContent(message),
    ID,
    key: readMessageKey(message),
    conversationID,
    from,
    nick,
    avatar,
    time,
    isMine: flow === 'out',
  }
}

/*
 * Turns the loosely typed payload of a custom chat message into one MessageCard, whose kind tells
 * which other fields exist. parseMessageCard looks up a parser by the payload's data and hands it
 * the JSON fields from extension. Without a parser, data itself is read as the JSON of a call, and
 * callText words the event. Received values are converted one by one, so a field of the wrong type
 * becomes an empty or default value while the rest of the card survives. Content that can't be
 * read at all ends as "unsupported" instead of an exception.
 */
import { is } from '@/common/codes'
import { durationText } from '@/common/durations'
import { parseJsonWithLongIds } from '@/common/json'
import type { ChatMessage, CustomMessagePayload } from './chat'
import { safeMediaAddress, textOrEmpty } from './receivedValues'

/**
 * Price and quantity are texts ready to be shown. A quantity of 0 becomes an empty text.
 */
export interface OrderLine {
  picUrl?: string
  title: string
  spec: string
  price: string
  quantity: string
}

/** Content of a card in a chat message. */
export type MessageCard =
  | { kind: 'order'; orderNo: string; orderId: string; orderTime: string; goods: OrderLine[] }
  | { kind: 'goods'; title: string; imageUrl?: string; price: string; goods_id: string }
  | { kind: 'consultation'; title: string; items: string[]; description: string }
  | { kind: 'evaluation'; title: string; score: number; comment: string }
  | { kind: 'groupCreated'; text: string }
  | { kind: 'call'; text: string }
  | { kind: 'unsupported' }

/**
 * The values stay unknown because the sender decides what is in them, so each one needs a
 * conversion before use.
 */
type Fields = Readonly<Record<string, unknown>>

const MAX_STARS = 5

/**
 * Keeps one entry per element: null in a list of goods becomes an order line with empty fields,
 * not a shorter list. Anything but an array gives an empty list.
 */
const parseFieldsList = (value: unknown): Fields[] =>
  Array.isArray(value) ? value.map((one) => parseFields(one) ?? {}) : []

/** Returns the fields of an object or of its JSON text. Undefined for other values. */
function parseFields(value: unknown): Fields | undefined {
  // Nested values may arrive as objects or as JSON text, so both are accepted.
  if (typeof value !== 'string') return isFields(value) ? value : undefined
  try {
    // Valid JSON can still be null, a number or a list, hence the second check: the texts "null"
    // and "[]" both give undefined.
    const read = parseJsonWithLongIds(value)
    return isFields(read) ? read : undefined
  } catch {
    return undefined
  }
}

/**
 * The typeof operator also says "object" for null and arrays, so both are excluded by hand.
 */
const isFields = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Functions that create a card from a message's fields, by card type, e.g. "order". */
const cardParsers = new Map<unknown, (fields: Fields, description: string) => MessageCard>([
  [
    'order',
    ({ orderNo, orderId, orderTime, goods }) => ({
      kind: 'order',
      orderNo: textOrEmpty(orderNo),
      orderId: textOrEmpty(orderId),
      orderTime: textOrEmpty(orderTime),
      goods: parseFieldsList(goods).map(({ picUrl, title, spec, price, quantity }) => ({
        picUrl: safeMediaAddress(picUrl),
        title: textOrEmpty(title),
        spec: textOrEmpty(spec),
        price: textOrEmpty(price),
        quantity: is(textOrEmpty(quantity), 0) ? '' : textOrEmpty(quantity),
      })),
    }),
  ],
  [
    'goods',
    ({ title, imageUrl, price, goods_id }) => ({
      kind: 'goods',
      title: textOrEmpty(title),
      imageUrl: safeMediaAddress(imageUrl),
      price: textOrEmpty(price) || '0',
      goods_id: textOrEmpty(goods_id),
    }),
  ],
  [
    'consultion',
    ({ title, item, description }) => ({
      kind: 'consultation',
      title: textOrEmpty(title),
      items: parseFieldsList(item).map(({ key }) => textOrEmpty(key)),
      description: textOrEmpty(description),
    }),
  ],
  [
    'evaluation',
    ({ score, comment }, title) => ({
      kind: 'evaluation',
      title,
      score: Math.min(Math.max(Math.floor(Number(textOrEmpty(score))) || 0, 0), MAX_STARS),
      comment: textOrEmpty(comment),
    }),
  ],
])

/** Parses a chat message with a card (e.g. an order) or a call. The kind is "unsupported" if the app can't read the message. */
export function parseMessageCard({
  payload,
  conversationID,
}: Pick<ChatMessage, 'conversationID'> & { payload: CustomMessagePayload }): MessageCard {
  const { data, description, extension } = payload
  // Must come before any parsing, because the extension of this message is a plain sentence and
  // not JSON.
  if (data === 'group_create') return { kind: 'groupCreated', text: textOrEmpty(extension) }
  const draw = cardParsers.get(data)
  // A known card type has its content in extension. Otherwise data may be the JSON text of a call.
  const fields = parseFields(draw ? extension : data)
  // A known card type with broken JSON has no fields, so it falls through, fails the businessID
  // check and ends as "unsupported".
  if (fields && draw) return draw(fields, textOrEmpty(description))
  const isCall = is(textOrEmpty(fields?.businessID), 1) && /^(C2C|GROUP)/.test(conversationID)
  // The assertion on fields holds because a matching businessID can only have come from existing
  // fields.
  return isCall ? { kind: 'call', text: callText(fields!) } : { kind: 'unsupported' }
}

const callSwitchTexts = new Map<unknown, string>([
  ['switchToAudio', '切换语音通话'],
  ['switchToVideo', '切换视频通话'],
])

/** Returns the chat text for a phone or video call, e.g. "call rejected" or the duration. */
function callText({ actionType, groupID, data }: Fields): string {
  const call = parseFields(data)
  // The command sits two levels down, in the data of the call's data. If either level is missing
  // or unreadable, the lookup gives undefined and the callers use their default text.
  const switched = callSwitchTexts.get(parseFields(call?.data)?.cmd)
  switch (textOrEmpty(actionType)) {
    case '1': {
      if (groupID) return '结束群聊'
      // parseFloat turns an empty text into NaN, which fails the comparison below, so a missing
      // call_end isn't shown as a call of 0 seconds. Number would give 0 here. A real 0 does count
      // as a duration.
      const seconds = Number.parseFloat(textOrEmpty(call?.call_end))
      return seconds >= 0 ? `通话时长：${durationText(seconds)}` : (switched ?? '发起通话')
    }
    case '2':
      return '取消通话'
    case '3':
      return switched ?? '已接听'
    case '4':
      return '拒绝通话'
    case '5':
      return switched ?? '无应答'
    default:
      // An unknown action, e.g. 6, is still a call, but with an empty text.
      return ''
  }
}

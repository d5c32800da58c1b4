import { is } from '@/common/codes'
import { durationText } from '@/common/durations'
import { readJson } from '@/common/json'
import type { ChatMessage, CustomMessagePayload } from './chat'
import { mediaAddress, textOf } from './received'

export interface OrderLine {
  picUrl?: string
  title: string
  spec: string
  price: string
  quantity: string
}

/** What stands on the card of a custom message. */
export type Card =
  | { kind: 'order'; orderNo: string; orderId: string; orderTime: string; goods: OrderLine[] }
  | { kind: 'goods'; title: string; imageUrl?: string; price: string; goods_id: string }
  | { kind: 'consultation'; title: string; items: string[]; description: string }
  | { kind: 'evaluation'; title: string; score: number; comment: string }
  | { kind: 'groupCreated'; text: string }
  | { kind: 'call'; text: string }
  | { kind: 'unsupported' }

type Fields = Readonly<Record<string, unknown>>

const MOST_STARS = 5

const listOf = (value: unknown): Fields[] =>
  Array.isArray(value) ? value.map((one) => fieldsOf(one) ?? {}) : []

/** Of a record, or of its JSON text; nothing when it is neither. */
function fieldsOf(value: unknown): Fields | undefined {
  if (typeof value !== 'string') return isRecord(value) ? value : undefined
  try {
    const read = readJson(value)
    return isRecord(read) ? read : undefined
  } catch {
    return undefined
  }
}

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** By the payload's `data`, from what stands in its `extension`. */
const cards = new Map<unknown, (fields: Fields, description: string) => Card>([
  [
    'order',
    ({ orderNo, orderId, orderTime, goods }) => ({
      kind: 'order',
      orderNo: textOf(orderNo),
      orderId: textOf(orderId),
      orderTime: textOf(orderTime),
      goods: listOf(goods).map(({ picUrl, title, spec, price, quantity }) => ({
        picUrl: mediaAddress(picUrl),
        title: textOf(title),
        spec: textOf(spec),
        price: textOf(price),
        quantity: is(textOf(quantity), 0) ? '' : textOf(quantity),
      })),
    }),
  ],
  [
    'goods',
    ({ title, imageUrl, price, goods_id }) => ({
      kind: 'goods',
      title: textOf(title),
      imageUrl: mediaAddress(imageUrl),
      price: textOf(price) || '0',
      goods_id: textOf(goods_id),
    }),
  ],
  [
    'consultion',
    ({ title, item, description }) => ({
      kind: 'consultation',
      title: textOf(title),
      items: listOf(item).map(({ key }) => textOf(key)),
      description: textOf(description),
    }),
  ],
  [
    'evaluation',
    ({ score, comment }, title) => ({
      kind: 'evaluation',
      title,
      score: Math.min(Math.max(Math.floor(Number(textOf(score))) || 0, 0), MOST_STARS),
      comment: textOf(comment),
    }),
  ],
])

/** The card of a custom message; unsupported for what this app doesn't know, or can't read. */
export function cardOf({
  payload,
  conversationID,
}: Pick<ChatMessage, 'conversationID'> & { payload: CustomMessagePayload }): Card {
  const { data, description, extension } = payload
  if (data === 'group_create') return { kind: 'groupCreated', text: textOf(extension) }
  const draw = cards.get(data)
  const fields = fieldsOf(draw ? extension : data)
  if (fields && draw) return draw(fields, textOf(description))
  const isCall = is(textOf(fields?.businessID), 1) && /^(C2C|GROUP)/.test(conversationID)
  return isCall ? { kind: 'call', text: callText(fields!) } : { kind: 'unsupported' }
}

const switches = new Map<unknown, string>([
  ['switchToAudio', '切换语音通话'],
  ['switchToVideo', '切换视频通话'],
])

/** What a signal between two phones tells of their call. */
function callText({ actionType, groupID, data }: Fields): string {
  const call = fieldsOf(data)
  const switched = switches.get(fieldsOf(call?.data)?.cmd)
  switch (textOf(actionType)) {
    case '1': {
      if (groupID) return '结束群聊'
      const seconds = Number.parseFloat(textOf(call?.call_end))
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
      return ''
  }
}

import type { AnsweredFormItem } from '../api/forms'

type Attachment = Extract<AnsweredFormItem, { type: 7 }>['value'][number]

/** What a customer has answered to one question, by how it is shown. */
export interface Answer {
  /** So much that it stands below its question. */
  isLong?: boolean
  lines?: string[]
  pictures?: string[]
  attachments?: Attachment[]
  voice?: string
}

const joinWords = (...texts: (string | null | undefined)[]) => texts.filter(Boolean).join(' ')

/** Nothing for a kind of question that is not known here. */
export function toDisplayedAnswer(item: AnsweredFormItem): Answer | undefined {
  // Back ends have null for what was left open.
  const { type, value } = { ...item, type: Number(item.type), value: item.value ?? [] } as AnsweredFormItem
  switch (type) {
    case 1:
      return { lines: value.length > 1 ? [`${value[0]} 至 ${value[1]}`] : value }
    case 2:
      return { lines: value }
    case 3:
      return { lines: value, isLong: true }
    case 4:
      return { lines: [value.map((one) => joinWords(one.key, one.value)).join('\u2003')] }
    case 5:
      return { lines: value.map((one) => `${joinWords(one.key, ...(one.value ?? []))};`), isLong: true }
    case 6:
      return { pictures: value.map(({ url }) => url).filter(Boolean), isLong: true }
    case 7:
      return { attachments: value, isLong: true }
    case 8:
      return { voice: value[0]?.url }
  }
}

/** Whether the customer has left the question open. */
export const isUnanswered = ({ lines, pictures, attachments, voice }: Answer): boolean =>
  !voice && !pictures?.length && !attachments?.length && !lines?.some(Boolean)

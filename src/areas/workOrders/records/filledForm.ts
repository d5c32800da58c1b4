import type { AnsweredFormItem } from '../api/forms'

type Attachment = Extract<AnsweredFormItem, { type: 7 }>['value'][number]

/** A customer's answer to a form question, prepared for display. */
export interface Answer {
  /** Whether the answer is shown below the question instead of next to it. */
  isLong?: boolean
  lines?: string[]
  pictures?: string[]
  attachments?: Attachment[]
  voice?: string
}

const joinWords = (...texts: (string | null | undefined)[]) => texts.filter(Boolean).join(' ')

/** Prepares an answer for display. Returns undefined for an unknown question type. */
export function toDisplayedAnswer(item: AnsweredFormItem): Answer | undefined {
  // Back ends return null for unanswered questions, so null is replaced by an empty list.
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

export const isUnanswered = ({ lines, pictures, attachments, voice }: Answer): boolean =>
  !voice && !pictures?.length && !attachments?.length && !lines?.some(Boolean)

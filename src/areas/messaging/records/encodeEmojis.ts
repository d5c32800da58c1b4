import { emojis } from './emoji'

const emojiCodes = new Map(Object.entries(emojis).map(([code, glyph]) => [glyph, code]))
const characters = new Intl.Segmenter()

/** Replaces emojis with their codes, because other apps that use the chat service only understand the codes. */
export const encodeEmojis = (typed: string): string =>
  Array.from(characters.segment(typed), ({ segment }) => emojiCodes.get(segment) ?? segment).join('')

import { emojis } from './emoji'

const emojiCodes = new Map(Object.entries(emojis).map(([code, glyph]) => [glyph, code]))
const characters = new Intl.Segmenter()

/** What the user has typed as the messaging service's other apps read it: they know emoji by their names. */
export const encodeEmojis = (typed: string): string =>
  Array.from(characters.segment(typed), ({ segment }) => emojiCodes.get(segment) ?? segment).join('')

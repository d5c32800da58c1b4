import { emojis } from './emoji'

const codes = new Map(Object.entries(emojis).map(([code, glyph]) => [glyph, code]))
const characters = new Intl.Segmenter()

/** What the user has typed as the messaging service's other apps read it: they know emoji by their names. */
export const codedText = (typed: string) =>
  Array.from(characters.segment(typed), ({ segment }) => codes.get(segment) ?? segment).join('')

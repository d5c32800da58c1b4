import { emojis } from './emoji'

const emojiCodes = new Map(Object.entries(emojis).map(([code, glyph]) => [glyph, code]))
/** Matches an emoji with its skin colour and with the emojis that are joined to it, e.g. the members of a family. */
const emojiPattern =
  /\p{Extended_Pictographic}(?:[\p{Emoji_Modifier}\ufe0f]|\u200d\p{Extended_Pictographic})*/gu

/** Replaces emojis with their codes, because other apps that use the chat service only understand the codes. */
export const encodeEmojis = (typed: string): string =>
  typed.replace(emojiPattern, (emoji) => emojiCodes.get(emoji) ?? emoji)

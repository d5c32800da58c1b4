/** Emoji codes in chat messages, and the characters that the app shows for them. */
export const emojis: Readonly<Record<string, string>> = {
  '[微笑]': '🙂',
  '[大笑]': '😄',
  '[憨笑]': '😁',
  '[偷笑]': '🤭',
  '[坏笑]': '😏',
  '[破涕为笑]': '😂',
  '[害羞]': '😊',
  '[可爱]': '🥰',
  '[色]': '😍',
  '[飞吻]': '😘',
  '[调皮]': '😜',
  '[得意]': '😎',
  '[抱抱]': '🤗',
  '[疑问]': '🤔',
  '[发呆]': '😳',
  '[白眼]': '🙄',
  '[闭嘴]': '🤐',
  '[嘘]': '🤫',
  '[睡觉]': '😴',
  '[流汗]': '😅',
  '[冷汗]': '😰',
  '[惊讶]': '😮',
  '[惊恐]': '😱',
  '[晕]': '😵',
  '[委屈]': '🥺',
  '[难过]': '😔',
  '[流泪]': '😢',
  '[大哭]': '😭',
  '[抓狂]': '😫',
  '[怒]': '😡',
  '[生病]': '😷',
  '[强]': '👍',
  '[弱]': '👎',
  '[OK]': '👌',
  '[胜利]': '✌️',
  '[鼓掌]': '👏',
  '[握手]': '🤝',
  '[抱拳]': '🙏',
  '[拳头]': '👊',
  '[奋斗]': '💪',
  '[再见]': '👋',
  '[爱心]': '❤️',
  '[心碎]': '💔',
  '[玫瑰]': '🌹',
  '[凋谢]': '🥀',
  '[礼物]': '🎁',
  '[蛋糕]': '🎂',
  '[庆祝]': '🎉',
  '[红包]': '🧧',
  '[钞票]': '💰',
  '[咖啡]': '☕',
  '[啤酒]': '🍺',
  '[米饭]': '🍚',
  '[西瓜]': '🍉',
  '[太阳]': '☀️',
  '[月亮]': '🌙',
  '[下雨]': '🌧️',
  '[闹钟]': '⏰',
}

const emojiPattern = new RegExp(`(${Object.keys(emojis).join('|').replace(/[[\]]/g, '\\$&')})`)

export interface TextPiece {
  text: string
  /** Emoji character that is shown instead of the text. Missing if the text isn't an emoji code. */
  glyph?: string
}

/** Splits a text at its emoji codes. Other text in brackets stays unchanged. */
export const splitAtEmojis = (text: string): TextPiece[] =>
  text
    .split(emojiPattern)
    // `split` puts the matched emoji codes at the odd positions.
    .map((piece, at) => (at % 2 ? { text: piece, glyph: emojis[piece] } : { text: piece }))
    .filter((piece) => piece.text)

/** As they stand in texts on the messaging service, and what is drawn in their place. */
export const emojis: Readonly<Record<string, string>> = {
  '[微笑]': '🙂',
  '[大笑]': '😄',
  '[害羞]': '😊',
  '[流泪]': '😢',
  '[爱心]': '❤️',
  '[强]': '👍',
  '[OK]': '👌',
  '[玫瑰]': '🌹',
}

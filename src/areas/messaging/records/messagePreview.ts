/** What a list of chats says of a card, by the `data` of its payload. */
export const cardNames: Record<string, string> = {
  order: '[订单]',
  goods: '[商品]',
  consultion: '[咨询]',
  evaluation: '[服务评价]',
}

const typeNames: Record<string, string> = {
  image: '[图片]',
  audio: '[语音]',
  video: '[视频]',
  location: '[位置]',
  custom: '[自定义消息]',
}

/** What stands for a message in a list of chats: its text, or what kind it is. */
export function messagePreviewText({ type, payload }: { type: string; payload: object }): string {
  const { text = '', data = '' } = payload as { text?: string; data?: string }
  return cardNames[data] ?? typeNames[type] ?? text
}

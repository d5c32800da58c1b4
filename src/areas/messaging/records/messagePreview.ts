/** Preview texts for cards in the list of chats, by card type. */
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

/** Returns the preview of a message in the list of chats: the text, or the message type, e.g. "[图片]". */
export function messagePreviewText({ type, payload }: { type: string; payload: object }): string {
  const { text = '', data = '' } = payload as { text?: string; data?: string }
  return cardNames[data] ?? typeNames[type] ?? text
}

/** What a list of chats says of a card, by the `data` of its payload. */
export const cardNames: Record<string, string> = {
  order: '[订单]',
  goods: '[商品]',
  consultion: '[咨询]',
  evaluation: '[服务评价]',
}

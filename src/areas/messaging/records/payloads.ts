/*
 * Creates the payloads of goods, order and evaluation messages: the card type goes into data, and
 * the content goes into extension as JSON text. Missing texts are replaced with empty ones before
 * encoding.
 */
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'
import type { CustomMessagePayload } from './chat'

const card = (data: string, extension: object, description = ''): CustomMessagePayload => ({
  data,
  description,
  extension: JSON.stringify(extension),
})

/** The messaging service takes no message of more than 12 KB, and what is told about goods may be a whole page with pictures. */
const mostDescribed = 2500

/**
 * The limit counts characters, not bytes. A text of 2501 characters is replaced with an empty one,
 * not shortened.
 */
const described = (description?: string | null) =>
  description && description.length <= mostDescribed ? description : ''

/**
 * A null price is turned into undefined so that its key disappears from the JSON, whereas a price
 * of 0 is sent.
 */
export const goodsPayload = ({ id, name, description, picUrls, priceDown }: GoodsSpu) =>
  card(
    'goods',
    { title: name ?? '', imageUrl: picUrls?.[0], price: priceDown ?? undefined, goods_id: id },
    described(description),
  )

/**
 * An order without items still gets an empty goods list.
 */
export const orderPayload = ({ id, orderNo, createTime, listOrderItem }: OrderInfo) =>
  card('order', {
    orderNo: orderNo ?? '',
    orderId: id,
    orderTime: createTime ?? '',
    goods: (listOrderItem ?? []).map(({ picUrl, spuName, specInfo, salesPrice, quantity }) => ({
      picUrl: picUrl ?? '',
      title: spuName ?? '',
      spec: specInfo ?? '',
      price: salesPrice ?? '',
      quantity,
    })),
  })

export const evaluationPayload = (score: number, comment: string) =>
  card('evaluation', { score, comment }, '对本次服务评价')

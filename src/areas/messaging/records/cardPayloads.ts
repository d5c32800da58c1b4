/*
 * Builds the custom message payloads for goods, orders and evaluations. Each builder picks the
 * fields it needs, and cardPayload writes them as JSON text into extension, with the card type in
 * data. The type and the field names must match what parseMessageCard reads.
 */
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'
import type { CustomMessagePayload } from './chat'

const cardPayload = (data: string, extension: object, description = ''): CustomMessagePayload => ({
  data,
  description,
  extension: JSON.stringify(extension),
})

/**
 * Maximum length of a goods description. Longer descriptions are left out, because the chat service rejects messages above 12 KB.
 */
const MAX_DESCRIPTION_LENGTH = 2500

/**
 * Drops a long text completely instead of cutting it, which could split an HTML tag. A text of
 * exactly 2500 characters is still sent.
 */
const shortDescription = (description?: string | null) =>
  description && description.length <= MAX_DESCRIPTION_LENGTH ? description : ''

/**
 * JSON.stringify leaves out undefined values, so goods without a picture or a price have no such
 * key in the extension.
 */
export const goodsCardPayload = ({
  id,
  name,
  description,
  picUrls,
  priceDown,
}: GoodsSpu): CustomMessagePayload =>
  cardPayload(
    'goods',
    { title: name ?? '', imageUrl: picUrls?.[0], price: priceDown ?? undefined, goods_id: id },
    shortDescription(description),
  )

export const orderCardPayload = ({
  id,
  orderNo,
  createTime,
  listOrderItem,
}: OrderInfo): CustomMessagePayload =>
  cardPayload('order', {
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

/**
 * The description passed here becomes the title of the card when parseMessageCard reads it.
 */
export const evaluationCardPayload = (score: number, comment: string): CustomMessagePayload =>
  cardPayload('evaluation', { score, comment }, '对本次服务评价')

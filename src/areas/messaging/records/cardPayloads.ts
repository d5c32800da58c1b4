import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'
import type { CustomMessagePayload } from './chat'

const cardPayload = (data: string, extension: object, description = ''): CustomMessagePayload => ({
  data,
  description,
  extension: JSON.stringify(extension),
})

/** The messaging service takes no message of more than 12 KB, and what is told about goods may be a whole page with pictures. */
const MAX_DESCRIPTION_LENGTH = 2500

const shortDescription = (description?: string | null) =>
  description && description.length <= MAX_DESCRIPTION_LENGTH ? description : ''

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

export const evaluationCardPayload = (score: number, comment: string): CustomMessagePayload =>
  cardPayload('evaluation', { score, comment }, '对本次服务评价')

/*
 * Turns orders, goods and service ratings into custom chat messages. Each builder picks the fields
 * of its card, and a shared helper stores them as JSON text in `extension`, while `data` tells the
 * kinds apart.
 */
import type { Store } from '../../store.ts'
import type { MessageContent } from './chatService.ts'

const chatCard = (data: string, extension: object, description = ''): MessageContent => ({
  type: 'custom',
  payload: { data, description, extension: JSON.stringify(extension) },
})

export const orderChatCard = (order: Store['orders']['rows'][number]): MessageContent =>
  chatCard('order', {
    title: '订单',
    orderNo: order.orderNo,
    orderId: order.id,
    orderTime: order.createTime,
    goods: order.listOrderItem.map((item) => ({
      picUrl: item.picUrl,
      title: item.spuName,
      spec: item.specInfo,
      price: item.salesPrice,
      quantity: item.quantity,
    })),
  })

/**
 * For goods without pictures, `imageUrl` is undefined, and the JSON text leaves it out.
 */
export const goodsChatCard = ({
  id,
  name,
  picUrls,
  priceUp,
}: Store['goods']['rows'][number]): MessageContent =>
  chatCard('goods', { title: name, imageUrl: picUrls[0], price: priceUp, goods_id: id })

export const evaluationChatCard = (score: number, comment: string): MessageContent =>
  chatCard('evaluation', { score, comment }, '对本次服务评价')

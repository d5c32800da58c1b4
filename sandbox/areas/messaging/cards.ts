import type { Store } from '../../store.ts'
import type { Content } from './rooms.ts'

const card = (data: string, extension: object, description = ''): Content => ({
  type: 'custom',
  payload: { data, description, extension: JSON.stringify(extension) },
})

export const orderCard = (order: Store['orders']['rows'][number]) =>
  card('order', {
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

export const goodsCard = ({ id, name, picUrls, priceUp }: Store['goods']['rows'][number]) =>
  card('goods', { title: name, imageUrl: picUrls[0], price: priceUp, goods_id: id })

export const evaluationCard = (score: number, comment: string) =>
  card('evaluation', { score, comment }, '对本次服务评价')

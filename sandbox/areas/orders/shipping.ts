/*
 * Lets a shop send the items of an order in one or more parcels, correct a waybill and follow a
 * parcel on its way. The handlers share one array of parcels, which is built from the sample
 * orders when the endpoints are registered and grows with each shipment. The isSent flags of the
 * items and the status of the order are kept in the orders table, so a shipment has to update
 * both. Reading the tracking details is what moves a parcel forward, and with it the order.
 */
import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { sampleIdGenerator, newId, timeText } from '../../framework/values.ts'
import { type Order, groupMeal } from './order.ts'
import { type Parcel, couriers, sampleParcels, trackingStops } from './parcels.samples.ts'

type Waybill = Pick<Parcel, 'logisticsCode' | 'logisticsName' | 'logisticsNo' | 'remark'>

/**
 * Takes the courier's name from the table by its code and ignores a name in the request, so that
 * the two can't disagree. A blank waybill number is accepted only for orders with the tag of group
 * meals.
 */
function checkWaybill({ orderTag }: Order, { logisticsCode, logisticsNo, remark }: Waybill): Waybill {
  const logisticsName = couriers[logisticsCode as keyof typeof couriers] ?? refuse('物流公司不存在')
  if (!logisticsNo.trim() && orderTag !== groupMeal.orderTag) refuse('请填写物流单号')
  return { logisticsCode, logisticsName, logisticsNo, remark }
}

type Item = Order['listOrderItem'][number]

const isSettled = ({ isSent, isRefunded }: Item) => isSent || isRefunded

export const shippingEndpoints: EndpointGroup = (api, { orders }) => {
  const courierId = sampleIdGenerator('expresscompany')
  const companies = Object.entries(couriers).map(([companyCode, companyName]) => ({
    id: courierId(),
    companyCode,
    companyName,
  }))
  api.get('/mall/expressCompany/list', () => companies)

  const parcels = sampleParcels(orders.rows)
  const parcelsOf = (order: Order) => parcels.filter(({ orderId }) => orderId === order.id)
  const parcelWith = (id: unknown) =>
    parcels.find(({ logisticsOrderId }) => logisticsOrderId === id) ?? refuse('包裹不存在')
  const isSigned = ({ details }: Parcel) => details.length === trackingStops.length

  api.get('/mall/orderinfo/sendGoods/detail/:id', ({ params }) => {
    const order = orders.get(params.id)
    const { userName, telNum, address } = order.orderLogistics ?? {}
    const goods = order.listOrderItem.map(({ id, picUrl, spuName, specInfo, paymentPrice, quantity }) => ({
      id,
      orderItemId: id,
      picUrl,
      spuName,
      skuInfo: specInfo,
      paymentPrice,
      num: quantity,
    }))
    // A refunded item counts as settled, so it is left out here even if it was never sent.
    const unsent = order.listOrderItem.filter((item) => !isSettled(item)).map(({ id }) => id)
    return {
      sendGoodsInfo: { userName, userPhone: telNum, address, payTime: order.paymentTime },
      noSendGoodsSpuInfo: {
        spuList: [1, 13].includes(order.status) ? goods.filter(({ id }) => unsent.includes(id)) : [],
      },
      sendGoodsSpuInfo: parcelsOf(order).map(({ itemIds, ...parcel }) => ({
        ...parcel,
        details: undefined,
        spuList: goods.filter(({ id }) => itemIds.includes(id)),
      })),
    }
  })

  api.post<Waybill & { orderId: string; orderItemIds: string[] }>(
    '/mall/orderinfo/sendGoods',
    ({ body, user }) => {
      const order = orders.getIfAllowed(body.orderId)
      if (order.status !== 1 || order.deliveryWay === 2) refuse('该订单不能发货')
      const sent = order.listOrderItem.filter(({ id }) => body.orderItemIds.includes(id))
      if (!sent.length) refuse('请选择商品')
      if (sent.some(isSettled)) refuse('所选商品已发货或已退款')
      // The waybill is checked while the new parcel is being built, so a refused waybill changes
      // neither the parcels nor the order.
      parcels.push({
        ...checkWaybill(order, body),
        logisticsOrderId: newId(),
        orderId: order.id,
        itemIds: sent.map(({ id }) => id),
        createUserName: user.nickName,
        createTime: timeText(),
        isSeen: false,
        details: [],
      })
      // The selected items are the same objects as in order.listOrderItem, so includes can compare
      // them by identity.
      const listOrderItem = order.listOrderItem.map((item) => ({
        ...item,
        isSent: item.isSent || sent.includes(item),
      }))
      // If one of three items is refunded and one is sent, the order keeps status 1. Sending the
      // third item changes it to 2.
      orders.change({
        id: order.id,
        listOrderItem,
        status: listOrderItem.every(isSettled) ? 2 : 1,
      })
    },
  )

  api.post<Waybill & { logisticsOrderId: string }>('/mall/orderinfo/updateGoodsLogisticsNo', ({ body }) => {
    const parcel = parcelWith(body.logisticsOrderId)
    if (isSigned(parcel)) refuse('包裹已签收，不能修改单号')
    Object.assign(parcel, checkWaybill(orders.getIfAllowed(parcel.orderId), body))
  })

  // Simulates the transport: each request except the first moves the parcel to the next stop. When all parcels of an order have
  // arrived, the order is marked as received.
  api.get('/mall/orderinfo/getOrderLogisticsDetail/:id', ({ params }) => {
    const parcel = parcelWith(params.id)
    const order = orders.getIfAllowed(parcel.orderId)
    const wasSigned = isSigned(parcel)
    // A new parcel has no stops. Its first request only sets isSeen, and requests 2 to 5 add
    // trackingStops[0] to trackingStops[3], with the newest stop first.
    if (parcel.isSeen && !wasSigned)
      parcel.details.unshift({
        logisticsTime: timeText(),
        logisticsInformation: trackingStops[parcel.details.length]!,
      })
    parcel.isSeen = true
    // The request that adds the last stop can set status 4. Status 3 takes a further request, for
    // which wasSigned is already true.
    if (order.status === 2 && parcelsOf(order).every(isSigned)) orders.change({ id: order.id, status: 4 })
    // Simulates that orders without a review are closed automatically after a while.
    else if (order.status === 4 && wasSigned) orders.change({ id: order.id, status: 3 })
    return { details: parcel.details }
  })
}

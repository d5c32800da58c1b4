/*
 * Gives shops their list of orders, the details of one order, and two actions: shipping a paid
 * order and deciding on a return request. Both actions check the input first and then call
 * `changeIf` with the status that the order must have, so an order that has moved on isn't
 * processed twice. Return requests have no table of their own; they are stored inside their order,
 * and the latest one is the only one that can be decided.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Fields, type Query, paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'
import { type LeaseOrder, devicesWithCustomers, leaseStatuses } from './leaseOrder.ts'

/**
 * Endpoints with which shops manage their lease orders. The actions of customers are in `offerLeaseActionsOnCustomerPhone.ts`.
 */
export const leaseOrderEndpoints: EndpointGroup = (api, { leaseOrders }) => {
  api.script<Query>('rent.orderList', ({ fields: { page, perPage, status, order_id, shop_id } }) => {
    // Empty filters match everything, as do status 0 and shop "-1". An order number may be given
    // in part.
    const found = leaseOrders.rows.filter(
      (order) =>
        (!Number(status) || order.status === Number(status)) &&
        (!order_id || order.id.includes(order_id)) &&
        (!shop_id || shop_id === '-1' || order.shop_id === shop_id),
    )
    const { records, total } = paginate(found, { page, perPage, descs: 'create_time' })
    return { list: records.map(toListedOrder), count: total }
  })
  const toListedOrder = ({
    id,
    user_id,
    is_worker,
    status,
    goods,
    order_amount,
    createTime,
  }: LeaseOrder) => ({
    ...{ order_id: id, user_id, is_worker, status, order_amount, created_at: createTime },
    order_goods_list: [{ ...goods, id: goods.goods_id }],
  })

  api.script<Query>('rent.orderDetailNew', ({ fields }) => {
    // `use`, `goods` and `address` are taken out because the client expects them under other
    // names.
    const { goods, use, address, ...order } = leaseOrders.get(fields.order_id)
    return {
      status: order.status,
      quantity_total: 1,
      order_amount: order.order_amount,
      added_price: 0,
      cash_total: order.cash_total,
      shipping_pay: 0,
      renew_count: order.renew_count,
      refund_reason: order.returns.at(-1)?.reason,
      extm_info: address,
      order_goods: [
        { ...goods, order_id: order.id, created_time: order.createTime, shipping_date: order.payTime },
      ],
      order_goods_use: use,
    }
  })

  api.script<Fields>('rent.orderShipped', ({ fields }) => {
    const { order_id, device_sn, logistics_company, logistics_no, seller_note } = fields
    const { use } = leaseOrders.get(order_id)
    // Collected over all shops' orders, so a device can't be shipped again while any customer
    // still has it.
    const away = devicesWithCustomers(leaseOrders.rows)
    // Several devices are separated by commas. Empty parts are skipped because an order without a
    // serial number puts an empty text into `away`, which would otherwise block every further
    // shipment without a number.
    const taken = String(device_sn || '')
      .split(',')
      .find((one) => one && away.has(one))
    if (taken) refuse(`设备${taken}已在其他客户处`)
    const shipment = { logistics_company, logistics_no, seller_note }
    leaseOrders.changeIf(
      order_id,
      { status: leaseStatuses.paid },
      { status: leaseStatuses.shipped, shipment, use: { ...use, device_sn: String(device_sn || '') } },
      '订单不是待发货状态，不能发货',
    )
  })

  api.script<Query>('rent.OrderRefundCmd', ({ fields }) => {
    const { id, status, cash_real = '', deposit_real = '', memo = '' } = fields
    // Searches all orders, since the request contains only the id of the return.
    const order =
      leaseOrders.rows.find(({ returns }) => returns.some((one) => one.id === id)) ?? refuse('退租申请不存在')
    // The shop can only decide on the customer's latest return request, not on older ones.
    if (order.returns.at(-1)!.id !== id) refuse('该退租申请已经处理')
    const isAgreed = Number(status) === 20
    if (isAgreed) {
      // Written as a negated range so that text that isn't a number is refused too: NaN fails both
      // comparisons. An empty amount counts as 0. With a rent of 420, 420 passes and 421 doesn't.
      if (!(Number(cash_real) >= 0 && Number(cash_real) <= order.rent)) refuse(`租金最多退${order.rent}元`)
      if (!(Number(deposit_real) >= 0 && Number(deposit_real) <= order.cash_total))
        refuse(`押金最多退${order.cash_total}元`)
    } else if (!memo) refuse('请输入拒绝原因')
    // A return can be requested from `leased` or `renewed`, and the number of renewals tells which
    // of them to restore after a refusal.
    const kept = order.renew_count ? leaseStatuses.renewed : leaseStatuses.leased
    // A deposit of "1500" leads to `depositBack`, while "0" or an empty amount leads to
    // `returned`.
    const over = Number(deposit_real) ? leaseStatuses.depositBack : leaseStatuses.returned
    const answer = { status: Number(status), cash_real, deposit_real, memo, time: timeText() }
    // Catches a second decision on the latest request, which passes the id check above but no
    // longer finds the order in `returning`.
    leaseOrders.changeIf(
      order.id,
      { status: leaseStatuses.returning },
      {
        status: isAgreed ? over : kept,
        returns: order.returns.map((one) => (one.id === id ? { ...one, ...answer } : one)),
      },
      '该退租申请已经处理',
    )
  })
}

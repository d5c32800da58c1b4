/*
 * Serves sample invoice requests and the orders that can still be invoiced. The requests are built
 * once, at registration, from the first 24 paid orders, and the same 24 orders are then left out
 * of the second list. Orders placed later can therefore appear among those without an invoice but
 * never among the requests.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Query, paginate } from '../../framework/createTable.ts'
import { sampleIdGenerator } from '../../framework/values.ts'
import { isPaidAndKept, revenueAfterRefunds } from '../orders/order.ts'

/** Endpoints of the legacy back end for invoice requests and for orders without an invoice. */
export const invoiceEndpoints: EndpointGroup = (api, { orders }) => {
  const invoiced = orders.rows.filter(isPaidAndKept).slice(0, 24)
  const id = sampleIdGenerator('orderinvoice')
  // The index varies the samples: request 0 has status 0 and a zero audit date, while requests 1
  // and 2 have status 1 and the order's time.
  const applications = invoiced.map((order, index) => ({
    id: id(),
    invoice_sn: `FP${order.orderNo}`,
    user_id: order.userId,
    shop_id: order.shopId,
    status: index % 3 ? 1 : 0,
    kind_text: index % 2 ? '增值税普通发票' : '增值税专用发票',
    content: '商品明细',
    title: index % 2 ? order.userName : '苏州云锦餐饮管理有限公司',
    money: revenueAfterRefunds(order).toFixed(2),
    receiver_email: index % 4 ? 'invoice@example.com' : '',
    receiver_phone: order.userPhone,
    add_date: order.createTime,
    audit_date: index % 3 ? order.createTime : '0000-00-00 00:00:00',
  }))

  api.legacy<Query>('orderInvoice.list', ({ fields }) => {
    const { page, size, status, shop_id, target_user_id } = fields
    // With a shop id, `paginate` narrows the list to that shop. Without one, customers get just
    // their own requests.
    const found = applications.filter((one) => shop_id || one.user_id === target_user_id)
    return { list: paginate(found, { page, size, status, shop_id }).records }
  })
  api.legacy<Query>('order.list', ({ fields: { buyer_id } }) => ({
    list: orders.rows
      .filter((order) => order.userId === buyer_id && revenueAfterRefunds(order) > 0)
      .filter(({ id }) => !invoiced.some((one) => one.id === id))
      .map((order) => ({
        order_id: order.id,
        order_sn: order.orderNo,
        buyer_name: order.userName,
        add_date: order.createTime,
        order_amount: revenueAfterRefunds(order).toFixed(2),
      })),
  }))
}

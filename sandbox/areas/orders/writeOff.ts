import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'

/** Endpoints for handing over orders that customers have placed online. */
export const writeOffEndpoints: EndpointGroup = (api, { orders, users }) => {
  api.get('/upms/user/shop/serviceUser/list/:shopId', ({ params: { shopId = '' } }) =>
    users.rows
      .filter((user) => ['2', '3', '9'].includes(user.type) && !user.closed && user.shopIds.includes(shopId))
      .map(({ id, nickName }) => ({ id, nickName })),
  )
  // `verifyUserId` can be the id of the employee's account or of the employee's customer record, so both ids are compared.
  api.post<{ verifyUserId?: string }>('/mall/orderinfo/done/:id', ({ params, body: { verifyUserId } }) => {
    const { id: servedBy, nickName: verifyUserName } =
      users.rows.find((user) => verifyUserId && [user.id, user.userId].includes(verifyUserId)) ??
      refuse('请选择核销人员')
    const done = { status: 3, servedBy, verifyUserName, verifyTime: timeText() }
    orders.changeIf(params.id, { isPay: '1', status: [1, 2] }, done, '该订单不能核销')
  })

  api.get('/mall/foodOrderInfo/getSelfPickupOrder', ({ query: { searchKey = '', ...query } }) => {
    const found = orders.rows
      .filter(({ orderType, deliveryWay, isPay }) => orderType === 7 && deliveryWay === 2 && isPay === '1')
      .filter(({ userName, userPhone, orderNo }) => [userName, userPhone, orderNo].join().includes(searchKey))
      .map((order) => ({
        ...order,
        itemCount: order.listOrderItem.reduce((sum, item) => sum + item.quantity, 0),
        items: order.listOrderItem.map((item) => ({ ...item, spuPaymentPrice: item.paymentPrice })),
      }))
    return paginate(found, { ...query, descs: 'create_time' })
  })
}

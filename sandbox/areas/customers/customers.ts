/*
 * Serves the customer lists, the search, registration and tags. Spending figures are derived on
 * each request from orders that are paid and kept, and card figures from valid cards, so they
 * follow the tables without being stored. A search passes through listCategory, withSpendingInShop
 * and the filter from createCustomerFilter before it is paginated. New records are completed by
 * registerCustomer, whether they come from a form, quick registration or the walk-in lookup.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { addRecordEndpoints } from '../../framework/endpoints.ts'
import { refuse } from '../../framework/refusal.ts'
import { restReply, jsonResponse } from '../../framework/replies.ts'
import { sumAmounts } from '../../framework/statistics.ts'
import { roundMoney } from '../../framework/values.ts'
import { isValidCardOf } from '../counter/cards.samples.ts'
import { isPaidAndKept, revenueAfterRefunds } from '../orders/order.ts'
import { createCustomerFilter } from './customerFilter.ts'
import { type Customer, tags } from './customers.samples.ts'

/**
 * The values must match the codes that listCategory compares as text.
 */
const categories = [
  { name: '成交客户', value: '1' },
  { name: '潜在客户', value: '2' },
  { name: '持卡客户', value: '3' },
  { name: '访客', value: '5' },
]

/**
 * Names of the apps in which customers register, by code. Customer lists contain the code, the details of a single customer
 * contain the name.
 */
const appNames: Record<number, string> = { 1: '微信小程序', 2: '微信公众号', 3: '网页' }

/**
 * A fixed reply for the points configuration endpoint. Nothing in this area calculates points from
 * it.
 */
const purchasePoints = { pointsType: 12, status: 1, presentPoints: 10, repeatSeconds: 0 }

export const customerEndpoints: EndpointGroup = (api, store) => {
  const { customers, orders, shops, userCards } = store

  // Shared by withFigures and withSpendingInShop, so that overall figures and figures for one shop
  // follow the same rules. Orders that brought in 30 and 50 after refunds give a total of 80, a
  // count of 2 and a unit price of 40.
  function spendingFigures(paid: typeof orders.rows) {
    const totalPayAmount = sumAmounts(paid, revenueAfterRefunds)
    // Without orders, the division would give NaN.
    const unitPrice = paid.length ? roundMoney(totalPayAmount / paid.length) : 0
    return { totalPayAmount, orderCount: paid.length, unitPrice }
  }

  // Counts orders from all shops, not just the customer's own. withSpendingInShop later narrows
  // this down for customers of other shops.
  function withFigures(customer: Customer) {
    const paid = orders.rows.filter((order) => order.userId === customer.id && isPaidAndKept(order))
    const held = userCards.rows.filter(isValidCardOf(customer.id))
    // Cards of type 1 count by their remaining amount, all other valid cards by number.
    const stored = held.filter((card) => card.cardType === 1)
    return {
      ...customer,
      ...spendingFigures(paid),
      cardAmount: roundMoney(stored.reduce((sum, card) => sum + card.remainAmount, 0)),
      cardCount: held.length - stored.length,
    }
  }

  /**
   * Returns the customers of a category. The category of customers with purchases has two codes: 1 in the tabs of customer lists,
   * and 4 in the customer search.
   */
  function listCategory(value: string | undefined) {
    const all = customers.rows.map(withFigures)
    if (value === '1' || value === '4') return all.filter((customer) => customer.orderCount)
    if (value === '2') return all.filter((customer) => !customer.orderCount && customer.phone)
    // A customer whose only card is of type 1 with nothing left on it is not listed, as both
    // figures are 0.
    if (value === '3') return all.filter((customer) => customer.cardAmount || customer.cardCount)
    // Categories can overlap: a customer with purchases but no phone number is listed here and
    // under 1.
    if (value === '5') return all.filter((customer) => !customer.phone)
    // A missing or unknown code selects all customers.
    return all
  }

  api.get('/mall/userinfo/category', () => categories)
  api.get('/mall/userinfo/list/byCategory/:value', ({ params, query }) =>
    paginate(listCategory(params.value), query),
  )
  // Bound to the store once. Each search then passes its query to get the test for a single
  // customer.
  const createSearchFilter = createCustomerFilter(store)
  /**
   * Lets a shop also find customers of other shops who have bought something in this shop. For these customers, only purchases in
   * this shop are counted.
   */
  const withSpendingInShop =
    (shopId = '') =>
    <Known extends Customer>(customer: Known): Known => {
      // The shop's own customers keep their figures from all shops.
      if (customer.shopId === shopId) return customer
      const paid = orders.rows.filter(
        (order) => order.userId === customer.id && order.shopId === shopId && isPaidAndKept(order),
      )
      // Returns a copy, so the stored customer keeps the original shop. With the searching shop's
      // id, the filter also looks for the assigned account among that shop's staff. Someone with
      // five orders, two of them here, appears with an orderCount of 2. The card figures stay as
      // they were.
      return paid.length ? { ...customer, shopId, ...spendingFigures(paid) } : customer
    }
  // The order matters: the category is decided by purchases in all shops, while the ranges for
  // amounts and order counts are compared with the figures that withSpendingInShop has put in.
  api.get('/mall/users/search/my', ({ query }) =>
    paginate(
      listCategory(query.userType).map(withSpendingInShop(query.shopId)).filter(createSearchFilter(query)),
      query,
    ),
  )
  // Despite its name, the nickName parameter also matches phone numbers, so it is taken out of the
  // query and applied here.
  api.get('/mall/userinfo/includeIdAndName/page', ({ query: { nickName = '', ...query } }) => {
    const found = customers.rows.filter((one) => `${one.nickName} ${one.phone}`.includes(nickName))
    return paginate(found, query)
  })
  api.get('/mall/userinfo/byId/:id', ({ params }) => {
    // Uses find instead of get, so that an unknown id is answered with null.
    const customer = customers.rows.find(({ id }) => id === params.id)
    return customer ? { ...customer, appType: appNames[customer.appType] } : null
  })

  // Fills in defaults and lets the given fields override them. The caller has to supply the name
  // and the shop. Other handlers rely on the defaults: tagging filters the tags array, and
  // queryUserLike calls includes on the phone number.
  const registerCustomer = (fields: object) =>
    customers.add({
      headimgUrl: '',
      phone: '',
      sex: 0,
      birthday: '',
      province: '',
      city: '',
      area: '',
      balance: 0,
      pointsCurrent: 0,
      disLevelId: 1,
      spent: 0,
      rises: [],
      tags: [],
      ...fields,
    })
  api.post('/mall/userinfo/add', ({ body }) => registerCustomer({ nickName: body.phone, ...body }))
  api.get('/mall/userinfo/quickRegister', ({ query: { userPhone: phone = '' }, request, shopId, user }) => {
    if (request.header('client-type') !== 'H5-PC') refuse('客户端类型不支持')
    // Accepts exactly 11 digits, starting with 1 and then 3 to 9.
    if (!/^1[3-9]\d{9}$/.test(phone)) refuse('请输入正确的手机号码')
    // Looks through the customers of all shops, so a number registered in another shop is refused
    // too.
    if (customers.rows.some((one) => one.phone === phone)) refuse('该手机号已注册')
    const { id } = registerCustomer({ nickName: phone, phone, shopId, tenantId: user.tenantId })
    return jsonResponse(restReply(0, '注册成功', id))
  })
  // Finds customers by part of a phone number in all shops. The type is 1 for customers of the
  // requesting shop and 3 for others. Without a number the list is empty, because includes would
  // otherwise match everyone.
  api.get('/mall/userinfo/queryUserLike', ({ query: { userPhone }, shopId }) =>
    customers.rows
      .filter(({ phone }) => userPhone && phone.includes(userPhone))
      .map((one) => ({
        id: one.id,
        phone: one.phone,
        nickName: one.nickName,
        type: one.shopId === shopId ? 1 : 3,
        shopNames: shops.rows.filter((shop) => shop.id === one.shopId).map((shop) => shop.name),
      })),
  )
  /** Returns the shop's shared customer record for walk-in customers, and creates the record if it is missing. */
  api.get('/mall/userinfo/getSysDefault', ({ shopId, user: { tenantId } }) => {
    // Name and shop together identify the shared record. If it is renamed, the next request
    // creates another one.
    const nickName = '散客'
    return (
      customers.rows.find((one) => one.shopId === shopId && one.nickName === nickName) ??
      registerCustomer({ nickName, shopId, tenantId })
    )
  })

  // The id can also belong to a staff account. In this case, the linked consumer account is returned.
  api.get('/mall/userinfo/:id{[0-9]+}', ({ params: { id } }) =>
    customers.get(store.users.rows.find((user) => user.id === id)?.userId ?? id),
  )
  api.put('/mall/userinfo', ({ body }) => customers.change(body))
  addRecordEndpoints(api, '/mall/userinfo', customers)
  api.get('/mall/pointsconfig', () => purchasePoints)
  api.get('/mall/wxwork/code2Session', ({ user }) => ({ userid: user.username }))
  api.mall.get('/mallapi/userinfo/headimg', ({ query }) => ({
    headimgUrl: customers.rows.find((customer) => customer.id === query.userId)?.headimgUrl,
  }))

  /** Lists all tags, or the tags of one customer. */
  api.get('/mall/usertag/page', ({ query: { userId, ...query } }) =>
    paginate(userId ? customers.get(userId).tags : tags, query),
  )
  api.post<{ userId: string; tagId: string }>('/mall/usertagrelation', ({ body: { userId, tagId } }) => {
    // An empty tagId gets its own message, asking the user to choose a tag.
    const tag = tags.find((one) => one.id === tagId) ?? refuse(tagId ? '标签不存在' : '请选择会员标签')
    // Removing the tag before adding it again prevents duplicates and moves it to the end.
    const others = customers.get(userId).tags.filter((one) => one.id !== tagId)
    customers.change({ id: userId, tags: [...others, tag] })
  })
}

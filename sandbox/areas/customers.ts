/*
 * Registers the endpoints for customers, their tags and their member levels. Purchase and card
 * figures are not stored with a customer: withFigures works them out from the order and card rows
 * on each request, inCategory filters by them, and paged cuts the result to a page. Tag changes
 * are written back to the customers table, and resource adds the general record endpoints for
 * customers and levels.
 */
import type { Area } from '../app.ts'
import { resource } from '../frame/endpoints.ts'
import { refuse } from '../frame/refusal.ts'
import { paged } from '../frame/rows.ts'
import { yuan } from '../frame/values.ts'
import { type Customer, tags } from './customers.samples.ts'

/**
 * The values must match the codes that inCategory compares as text.
 */
const categories = [
  { name: '成交客户', value: '1' },
  { name: '潜在客户', value: '2' },
  { name: '持卡客户', value: '3' },
  { name: '访客', value: '5' },
]

/** The rule by which purchases earn points. */
const purchasePoints = { pointsType: 12, status: 1, presentPoints: 10, repeatSeconds: 0 }

export const customers: Area = (api, { customers, levels, orders, userCards }) => {
  // Adds figures from paid orders and from cards with status 1. Two paid orders of 30 and 50 yuan
  // give a total of 80, a count of 2 and a unit price of 40. Without paid orders the unit price is
  // 0, which avoids dividing by zero.
  function withFigures(customer: Customer) {
    const paid = orders.rows.filter((order) => order.userId === customer.id && order.isPay === '1')
    const held = userCards.rows.filter((card) => card.userId === customer.id && card.status === 1)
    // Cards of type 1 count by their remaining amount, the others by number. Three held cards, one
    // of them of type 1, give a cardCount of 2.
    const stored = held.filter((card) => card.cardType === 1)
    const totalPayAmount = yuan(paid.reduce((sum, order) => sum + order.paymentPrice, 0))
    return {
      ...customer,
      totalPayAmount,
      orderCount: paid.length,
      unitPrice: paid.length ? yuan(totalPayAmount / paid.length) : 0,
      cardAmount: yuan(stored.reduce((sum, card) => sum + card.remainAmount, 0)),
      cardCount: held.length - stored.length,
    }
  }

  /** The searchable list asks for customers who bought something with 4, the tab's own value is 1. */
  function inCategory(value: string | undefined) {
    // The figures have to be there before filtering, because three of the categories depend on
    // them.
    const all = customers.rows.map(withFigures)
    if (value === '1' || value === '4') return all.filter((customer) => customer.orderCount)
    if (value === '2') return all.filter((customer) => !customer.orderCount && customer.phone)
    // A customer whose only card is of type 1 with nothing left on it is not listed here, as both
    // figures are 0.
    if (value === '3') return all.filter((customer) => customer.cardAmount || customer.cardCount)
    if (value === '5') return all.filter((customer) => !customer.phone)
    return all
  }

  api.get('/mall/userinfo/category', () => categories)
  api.get('/mall/userinfo/list/byCategory/:value', ({ params, query }) =>
    paged(inCategory(params.value), query),
  )
  api.get('/mall/users/search/my', ({ query: { userType, searchKey = '', ...query } }) => {
    // An empty search key matches everyone. The space keeps a key of digits from matching across
    // the end of the name and the start of the phone number.
    const found = inCategory(userType).filter((one) => (one.nickName + ' ' + one.phone).includes(searchKey))
    return paged(found, query)
  })
  api.get('/mall/userinfo/includeIdAndName/page', ({ query }) => paged(customers.rows, query))
  api.get('/mall/userinfo/byId/:id', ({ params }) => customers.get(params.id))
  // The body is spread last, so the phone number serves as the name only if no nickName was sent.
  api.post('/mall/userinfo/add', ({ body }) => customers.add({ nickName: body.phone, ...body }))
  resource(api, '/mall/userinfo', customers)
  api.get('/mall/pointsconfig', () => purchasePoints)
  // The enterprise messenger: no customer has written to the shop there yet.
  api.get('/mall/wxwork/externalContactList', () => [])
  api.get('/mall/wxwork/code2Session', ({ user }) => ({ userid: user.username }))
  api.mall.get('/mallapi/userinfo/headimg', ({ query }) => ({
    headimgUrl: customers.rows.find((customer) => customer.id === query.userId)?.headimgUrl,
  }))

  /** All, or those of one customer. */
  api.get('/mall/usertag/page', ({ query: { userId, ...query } }) =>
    paged(userId ? customers.get(userId).tags : tags, query),
  )
  api.post<{ userId: string; tagId: string }>('/mall/usertagrelation', ({ body: { userId, tagId } }) => {
    const tag = tags.find((one) => one.id === tagId) ?? refuse('标签不存在')
    // Taking the tag out first prevents duplicates: attaching a to [a, b] gives [b, a].
    const others = customers.get(userId).tags.filter((one) => one.id !== tagId)
    customers.change({ id: userId, tags: [...others, tag] })
  })

  api.get('/mall/userinfolevel/page', ({ query }) => {
    const num = (level: string) => customers.rows.filter((customer) => customer.userLevelId === level).length
    return paged(
      levels.rows.map((level) => ({ ...level, num: num(level.id) })),
      query,
    )
  })
  resource(api, '/mall/userinfolevel', levels)
}

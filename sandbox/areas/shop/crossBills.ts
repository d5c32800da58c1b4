/*
 * Works out what shops owe each other when a card sold by one is used in another. Each use names
 * the shop where the card was used (`sShopId`) and the shop that sold it (`tShopId`). Sample uses
 * are created once, while uses from real orders are derived again for each request.
 * `cardUsesInMonth` joins both and splits them into receivable and payable from the view of one
 * shop, and the endpoints turn these into bills, totals or a log.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { groupRows, sumAmounts } from '../../framework/statistics.ts'
import {
  timeDaysAgo,
  sampleIdGenerator,
  pickCyclic,
  pseudoRandom,
  roundMoney,
} from '../../framework/values.ts'
import { isPaidWithMemberCard } from '../orders/order.ts'
import { refundableAmount } from '../orders/trade.ts'
import { sampleAssociations } from './associations.samples.ts'
import { findPlatformShop } from './platformShops.ts'
import type { Shop } from './shops.ts'

const purchases = ['双人套餐', '门店自提订单', '', '现场消费，含赠送小食一份', '']

/** 0: not billed, 1: billed, 2: settled. */
type UseStatus = 0 | 1 | 2

/** Creates sample payments with cards that another shop has sold: a third of them in this month, the others in the last month. */
function sampleUses(shops: readonly Shop[]) {
  const id = sampleIdGenerator('crosscarduse')
  const nameOf = (shop: string) => findPlatformShop(shops, shop).name
  // Cards are accepted under active agreements, so pending, refused and dissolved ones give no
  // sample uses.
  const pairs = sampleAssociations(shops).filter(({ status }) => status === '1')
  const today = new Date().getDate()
  return Array.from({ length: 144 }, (_, n) => {
    const { activeShopId, passiveShopId } = pickCyclic(pairs, n)
    // The shop of use comes first. For n = 0, 3, 6 and so on it is the asked shop, otherwise the
    // asking shop, so money flows both ways.
    const [sShopId, tShopId] = n % 3 ? [activeShopId, passiveShopId] : [passiveShopId, activeShopId]
    const isLastMonth = n >= 48
    // Going back `today` days reaches the last day of the previous month. On the 10th, offsets
    // from 0 to 27 give 10 to 37 days ago, which stays within the previous month even if it has 28
    // days. For this month, offsets below `today` go back no further than the 1st.
    const day = isLastMonth ? today + pseudoRandom(n, 28) : pseudoRandom(n, today)
    return {
      id: id(),
      sShopId: sShopId,
      sShopName: nameOf(sShopId),
      tShopId: tShopId,
      tShopName: nameOf(tShopId),
      cardName: `${nameOf(tShopId).replace(/（.*/, '')}储值卡`,
      amount: 12.5 + pseudoRandom(n, 260),
      orderDetail: pickCyclic(purchases, n),
      status: (isLastMonth ? (n % pairs.length ? 1 : 2) : 0) as UseStatus,
      buyTime: timeDaysAgo(day, pseudoRandom(n, 97) / 97),
    }
  })
}

/**
 * Endpoints for bills between shops that accept each other's cards. The shop that sold a card pays the shop where the card was
 * used.
 */
export const crossBillEndpoints: EndpointGroup = (api, { orders, shops, userCards }) => {
  const samples = sampleUses(shops.rows)

  /** Returns the card payments in shops that didn't sell the card. Refunds are subtracted. */
  const usesInOtherShops = (): typeof samples =>
    orders.rows.filter(isPaidWithMemberCard).flatMap((order) => {
      // An order can name the card itself in `payCardId`, or one of the card's service rights in
      // `packageId`.
      const card = userCards.rows.find(
        ({ id, serviceRights }) =>
          id === order.payCardId || serviceRights.some((right) => right.id === order.packageId),
      )
      const amount = refundableAmount(order)
      // An order gives no use if its card isn't found, if the shop sold the card itself, or if
      // nothing is left after refunds.
      if (!card || card.shopId === order.shopId || !amount) return []
      return {
        id: order.id,
        sShopId: order.shopId,
        sShopName: findPlatformShop(shops.rows, order.shopId).name,
        tShopId: card.shopId,
        tShopName: card.shopName,
        cardName: card.cardName,
        amount,
        orderDetail: order.listOrderItem.map(({ spuName }) => spuName).join('、'),
        status: 0,
        buyTime: order.paymentTime,
      }
    })

  // An empty `month` matches each use, because every string starts with ''. The two shops of a use
  // differ, so no use is in both lists.
  function cardUsesInMonth(shop = '', month = '') {
    const inMonth = [...samples, ...usesInOtherShops()].filter(({ buyTime }) => buyTime.startsWith(month))
    return {
      receivable: inMonth.filter(({ sShopId }) => sShopId === shop),
      payable: inMonth.filter(({ tShopId }) => tShopId === shop),
    }
  }
  const sum = (rows: typeof samples) => sumAmounts(rows, ({ amount }) => amount)

  api.get('/mall/card/crossbill/page', ({ query: { fromShopId, month, ...page } }) => {
    const { receivable, payable } = cardUsesInMonth(fromShopId, month)
    // Groups the uses by the name of the other shop, which is the card's seller if `fromShopId` is
    // the shop of use.
    const others = groupRows([...receivable, ...payable], ({ sShopName, tShopName, sShopId }) =>
      sShopId === fromShopId ? tShopName : sShopName,
    )
    const bills = others.map(([tShopName, between]) => {
      // `includes` compares object identity. This works because the groups hold the same objects
      // as `receivable` and `payable`. A second call of `cardUsesInMonth` would create new objects
      // for the orders.
      const receiveAmount = sum(between.filter((use) => receivable.includes(use)))
      const copeAmount = sum(between.filter((use) => payable.includes(use)))
      // One use that isn't settled keeps the whole bill at '0'. Uses from orders have status 0, so
      // a single one is enough.
      const status = between.every((use) => use.status === 2) ? '1' : '0'
      // A positive `amount` is in favour of `fromShopId`: 300 to receive and 120.5 to pay give
      // 179.5.
      return { tShopName, receiveAmount, copeAmount, amount: roundMoney(receiveAmount - copeAmount), status }
    })
    return paginate(bills, page)
  })

  api.get('/mall/card/crossbill/total', ({ query: { fromShopId, month } }) => {
    const { receivable, payable } = cardUsesInMonth(fromShopId, month)
    return { receiveAmount: sum(receivable), copeAmount: sum(payable) }
  })

  /**
   * Lists the card payments for which a shop and other shops bill each other. `mode` "1": the shop receives money, "-1": the shop
   * pays, empty: both.
   */
  api.get('/mall/rechargecard/use/log/page', ({ query: { fromShopId, month, mode, ...page } }) => {
    const { receivable, payable } = cardUsesInMonth(fromShopId, month)
    // Each mode leaves out the opposite list, so any value other than '1' and '-1' returns both.
    const rows = [...(mode === '-1' ? [] : receivable), ...(mode === '1' ? [] : payable)]
    return paginate(rows, { ...page, descs: 'buy_time' })
  })
}

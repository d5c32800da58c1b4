import type { EndpointGroup } from '../../api.ts'
import { paginate, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { samplePicturePath, timeText, roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { addPoints } from '../customers/points.ts'
import { giveCoupon, takeBackGiftCoupons, usedGiftCoupons } from '../marketing/claims.ts'
import { type Order, cardSale, buildOrder } from '../orders/order.ts'
import type { User } from '../shared/session.ts'
import { addCardChange } from './cardChanges.ts'
import { countIssuedCards, requireIssuable } from './cardProducts.ts'
import {
  type CardProduct,
  type Issuable,
  type UserCard,
  daysLeft,
  isCardValid,
  buildUserCard,
  sampleRechargeOptions,
} from './cards.samples.ts'
import { usableCards } from './cardServices.ts'

/** Issues a card to a customer, with the coupons and points that come with the card. */
function giveCard(
  store: Store,
  card: Issuable,
  userId: string,
  reason: 'sold' | 'given',
  orderId = '',
): UserCard {
  const held = store.userCards.add({ ...buildUserCard(card, store.customers.get(userId)), orderId })
  addCardChange(
    store,
    held,
    reason,
    held.remainAmount,
    `${reason === 'sold' ? '购买' : '发放'}${held.cardName}`,
  )
  for (const { rightId, num } of held.couponRights)
    giveCoupon(store, String(rightId), userId, Number(num), held.id)
  addPoints(store, held, held.points)
  return held
}

/** Adds money to a card, or removes a recharged amount if `amount` is negative. */
function changeDeposit(store: Store, card: UserCard, amount: number): void {
  const { id, cardName, remainAmount, totalRechargeAmount } = card
  store.userCards.change({
    id,
    remainAmount: roundMoney(remainAmount + amount),
    totalRechargeAmount: roundMoney(totalRechargeAmount + amount),
  })
  const [reason, what] = amount > 0 ? (['sold', '充值'] as const) : (['paidOut', '取消充值'] as const)
  addCardChange(store, card, reason, amount, what + cardName)
}

/** Issues the card that was bought with an order, or recharges the customer's existing card. Returns the card's id. */
export function deliverBoughtCardOrTopUp(store: Store, order: Order): string {
  const { spuId, salesPrice } = order.listOrderItem[0]!
  if (!order.isTopUp) return giveCard(store, store.cards.get(spuId), order.userId, 'sold').id
  const held = store.userCards.get(order.relationId)
  for (const couponId of order.gifts) giveCoupon(store, couponId, order.userId, 1, order.id)
  changeDeposit(store, held, salesPrice)
  return held.id
}

/** Issues a card to the customer for each service bundle in a paid order. */
export function giveServiceBundles(store: Store, { id, userId, listOrderItem }: Order): void {
  const { goods } = store
  for (const { spuId, salesPrice, quantity } of listOrderItem) {
    const spu = goods.rows.find((one) => one.id === spuId && one.goodsType === 5)
    if (!spu) continue
    const { effectiveType, effectiveValue, spus } = spu.packageExp
    const rights = spus.map(({ id: rightId, count }) => ({
      rightId,
      rightName: goods.rows.find((one) => one.id === rightId)?.name,
      num: Number(count),
    }))
    const bundle = {
      ...{ id: spuId, name: spu.name, shopId: spu.shopId, shopName: spu.shopName, status: 1 },
      ...({ cardType: 3, scope: 3, amount: salesPrice, balance: salesPrice, giveAmount: 0 } as const),
      ...{ effectiveType: Number(effectiveType), effectiveValue },
      ris: [{ id: '', risType: 3, giveType: 1, rights }],
    }
    for (let copy = 0; copy < quantity; copy++) giveCard(store, bundle, userId, 'sold', id)
  }
}

const bundleCards = ({ userCards }: Store, { id }: Order) =>
  userCards.rows.filter((card) => card.orderId === id)

/**
 * Returns the id with which the coupons from a purchase are stored: the card's id if a new card was bought, otherwise the order's
 * id.
 */
const couponSourceId = ({ id, isTopUp, platformOrderType, relationId }: Order) =>
  platformOrderType && !isTopUp ? relationId! : id

/** Refuses to cancel an order if the purchased cards or coupons were used, or if the card was exchanged or recharged. */
export function requireUnusedPurchases(store: Store, order: Order): void {
  const { isTopUp, platformOrderType, relationId, listOrderItem } = order
  if (!platformOrderType) {
    if (usedGiftCoupons(store, order.id).length) refuse('该客户已使用券包中的优惠券，不能取消')
    for (const { cardId, cardName, consumeTimes } of bundleCards(store, order)) {
      if (consumeTimes) refuse(`该客户已使用“${cardName}”，不能取消`)
      if (!listOrderItem.some(({ spuId }) => spuId === cardId)) refuse('该套餐卡已更换，不能取消')
    }
    return
  }
  if (order.isExchanged) refuse('该卡已更换，不能取消')
  const { cardName, remainAmount, ...card } = store.userCards.get(relationId)
  const { salesPrice } = listOrderItem[0]!
  if (usedGiftCoupons(store, couponSourceId(order)).length) refuse('该客户已使用赠送的优惠券，不能取消')
  if (isTopUp) {
    if (remainAmount < salesPrice) refuse(`“${cardName}”的余额已不足充值金额，不能取消`)
    return
  }
  if (card.consumPrice || card.consumeTimes) refuse(`该客户已使用“${cardName}”，不能取消`)
  // If the total amount paid onto the card differs from its price, the card has been recharged since the purchase.
  if (card.totalRechargeAmount !== salesPrice) refuse('该卡已充值，不能取消')
}

/** Takes back the cards, recharged amounts, coupons and points that the customer got with a paid order. */
export function takeBackCardsAndCoupons(store: Store, order: Order): void {
  const { userCards } = store
  takeBackGiftCoupons(store, couponSourceId(order))
  if (order.isTopUp)
    return changeDeposit(store, userCards.get(order.relationId), -order.listOrderItem[0]!.salesPrice)
  const brought = order.platformOrderType ? [userCards.get(order.relationId)] : bundleCards(store, order)
  for (const card of brought) {
    const { id, cardName, remainAmount } = card
    userCards.change({ id, status: -1, remainAmount: 0 })
    addCardChange(store, card, 'paidOut', -remainAmount, `退回${cardName}`)
    addPoints(store, card, -card.points)
  }
}

export const customerCardEndpoints: EndpointGroup = (api, store) => {
  const { cards, coupons, customers, goods, orders, userCards } = store

  /**
   * Converts a card's discount for the response. Discounts on all goods are sent in percent. Discounts on a single product are
   * sent with the product's lowest and highest price.
   */
  function discountForApp(right: UserCard['discountRights'][number]) {
    const rate = 10 * (right.discount ?? 10)
    if (right.rightId === -1)
      return { ...right, discount: rate, serviceGoodsDiscount: rate, benefitCardDiscount: rate }
    const spu = goods.rows.find((one) => one.id === right.rightId)
    return { ...right, priceUp: spu?.priceUp, priceDown: spu?.priceDown }
  }
  /** Adds the current status and the remaining days to a card. Expired cards get the status of void cards. */
  const withCurrentStatus = (card: UserCard) => ({
    ...card,
    status: isCardValid(card) ? 1 : -1,
    remainTime: daysLeft(card),
  })
  api.get('/mall/rechargecard/user/page', ({ query }) =>
    paginate(userCards.rows.map(withCurrentStatus), { descs: 'create_time', ...query }),
  )
  api.get('/mall/rechargecard/user/:id{[0-9]+}', ({ params }) => {
    const held = withCurrentStatus(userCards.get(params.id))
    const usedCoupons = usedGiftCoupons(store, held.id)
    return {
      ...held,
      couponRights: held.couponRights.map((right) => ({
        ...right,
        used: right.used + usedCoupons.filter(({ couponId }) => couponId === right.rightId).length,
      })),
      discountRights: held.discountRights.map(discountForApp),
    }
  })

  // Gives a sample customer a card that is also accepted by partners of the shop that sold it.
  const jointCard = cards.rows.find(({ scope }) => scope === 4)!
  giveCard(store, jointCard, customers.rows[10]!.id, 'given')

  // Gives a customer a card. With `oldCardId`, the new card replaces the customer's old card.
  api.post<{ cardId: string; userId: string; oldCardId?: string }>('/mall/rechargecard/user', ({ body }) => {
    const held = giveCard(
      store,
      requireIssuable(cards.getIfAllowed(body.cardId), store),
      body.userId,
      'given',
    )
    const old = userCards.rows.find(
      (one) =>
        one !== held && one.cardId === body.oldCardId && one.userId === body.userId && one.status === 1,
    )
    if (!old) return held
    old.status = -1
    // The order for the old card is linked to the new card. Otherwise the customer could get a refund for the old card and keep
    // the new one.
    held.orderId = old.orderId
    for (const order of orders.rows)
      if (order.relationId === old.id) Object.assign(order, { relationId: held.id, isExchanged: true })
    return held
  })
  api.put('/mall/rechargecard/user/cancel', ({ body }) =>
    userCards.changeIf(body.id, { status: 1 }, { status: -1 }, '该卡已失效'),
  )

  const topUps = sampleRechargeOptions(cards.rows, coupons.rows)
  api.get('/mall/investOption/card/page', ({ query }) => paginate(topUps, query))

  /** Returns the cards that can be bought at the counter. */
  api.get('/mall/card/listPage', ({ query: { page, size, type }, shopId }) => {
    const offered = filterAndSort(cards.rows, { shopId, cardType: type, status: 1 })
    return paginate(
      offered.map((card) => ({
        id: card.id,
        name: card.name,
        price: Number(card.amount),
        stock: card.num === '-1' ? -1 : Number(card.num) - countIssuedCards(card, store),
        exp: {
          spus: card.ris
            .filter((group) => group.risType === 3)
            .flatMap(({ rights }) => rights.map(({ rightName, num }) => ({ name: rightName, count: num }))),
        },
      })),
      { page, size },
    )
  })

  api.get('/mall/rechargecard/user/info/:userId', ({ params: { userId }, query: { scene }, shopId }) =>
    usableCards(store, userId, shopId)
      // A card can only be recharged in the shop that sold the card, because this shop holds the customer's money.
      .filter((card) => scene !== 'recharge' || (card.cardType === 1 && card.shopId === shopId))
      .map((card) => ({ ...card, userInfo: { realName: '', nickName: customers.get(userId).nickName } })),
  )

  interface CardOrder {
    card: CardProduct
    userId: string
    /** Employee who sells the card. */
    user: User
    price: number
    /** Discount on the price, in yuan. */
    couponPrice?: number
    /** Id of the customer's card that is recharged. Missing if a new card is bought. */
    relationId?: string
    /** Ids of the coupons that the customer gets with a recharge. */
    gifts?: string[]
  }

  /** Adds an order for a new card or a recharge. The card is issued or recharged when the order is paid. */
  function addCardOrder({ card, userId, user, price, couponPrice = 0, relationId, gifts = [] }: CardOrder) {
    if (!(price > 0 && couponPrice >= 0 && couponPrice <= price)) refuse('请输入正确的金额')
    const placed = buildOrder({
      kind: cardSale,
      shopId: card.shopId,
      buyer: customers.get(userId),
      bought: [
        {
          spuId: card.id,
          skuId: '',
          spuName: card.name,
          specInfo: '',
          picUrl: samplePicturePath('card'),
          salesPrice: price,
          quantity: 1,
          couponPrice,
        },
      ],
      createTime: timeText(),
      billedBy: user.id,
    })
    const isTopUp = Boolean(relationId)
    return orders.add({ ...placed, platformOrderType: 1, relationId, isTopUp, gifts })
  }

  interface Purchase {
    cardId: string
    userId: string
    changePrice?: string
    nickName?: string
    sex?: string
    birthday?: string
  }
  api.post<Purchase>(
    '/mall/rechargecard/user/buy',
    ({ user, body: { cardId, userId, changePrice, nickName, sex, birthday } }) => {
      const card = requireIssuable(cards.getIfAllowed(cardId), store)
      const couponPrice = Number(changePrice ?? 0)
      if (nickName && birthday) customers.change({ id: userId, nickName, sex: Number(sex), birthday })
      return addCardOrder({ card, userId, user, price: Number(card.amount), couponPrice })
    },
  )
  api.post<{ id: string; userId: string; amount: string; investOptionId?: string }>(
    '/mall/rechargecard/user/recharge',
    ({ user, body, shopId }) => {
      const held = usableCards(store, body.userId, shopId).find(({ id }) => id === body.id)
      const { id: relationId, cardId, userId } = held ?? refuse('该客户没有可充值的此卡')
      const option = topUps.find((one) => one.id === body.investOptionId)
      const price = option?.giveAmount ?? Number(body.amount)
      const gifts = option?.coupons.map((coupon) => coupon.id)
      return addCardOrder({ card: cards.get(cardId), userId, user, price, relationId, gifts }).orderNo
    },
  )
}

import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { paged, select } from '../../frame/rows.ts'
import { picture, timeText, yuan } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { type Order, cardSale, placedOrder } from '../orders/order.ts'
import { giveCoupon } from '../marketing/claims.ts'
import { noteChange } from './cardChanges.ts'
import type { User } from '../shared/session.ts'
import { issued, needIssuable } from './cardOptions.ts'
import { type Card, type UserCard, isHeldBy, issue, sampleTopUps } from './cards.samples.ts'

/** Gives the customer the card that he has paid for, or the one that he holds what it was recharged with. Answers with its id. */
export function handOver(order: Order, store: Store): string {
  const { cards, customers, userCards } = store
  const { spuId, salesPrice } = order.listOrderItem[0]!
  if (!order.relationId) {
    const added = userCards.add(issue(cards.get(spuId), customers.get(order.userId)))
    noteChange(store, added, 'sold', added.remainAmount, `购买${added.cardName}`)
    return added.id
  }
  const held = userCards.get(order.relationId)
  const totalRechargeAmount = yuan(held.totalRechargeAmount + salesPrice)
  const remainAmount = yuan(held.remainAmount + salesPrice)
  for (const couponId of order.gifts) giveCoupon(store, couponId, order.userId)
  const { id, cardName } = userCards.change({ id: held.id, remainAmount, totalRechargeAmount })
  noteChange(store, held, 'sold', salesPrice, `充值${cardName}`)
  return id
}

/** The card that an order has brought, as long as its customer can give it back as it was. */
export function unusedCard({ relationId, listOrderItem }: Order, { userCards }: Store): UserCard {
  const card = userCards.get(relationId)
  if (card.consumPrice || card.consumeTimes) refuse(`该客户已使用“${card.cardName}”，不能取消`)
  // Other orders have paid into it, too.
  if (card.totalRechargeAmount !== listOrderItem[0]!.salesPrice) refuse('该卡已充值，不能取消')
  return card
}

export function takeBackCard(store: Store, { id, cardName, remainAmount }: UserCard): void {
  const card = store.userCards.change({ id, status: -1, remainAmount: 0 })
  noteChange(store, card, 'sold', -remainAmount, `退回${cardName}`)
}

export const cards: Part = (api, store) => {
  const { cards, coupons, customers, goods, orders, userCards } = store

  /** A discount on all goods is told in percent, one on some of them with their prices. */
  function toldDiscount(right: UserCard['discountRights'][number]) {
    const rate = 10 * (right.discount ?? 10)
    if (right.rightId === -1)
      return { ...right, discount: rate, serviceGoodsDiscount: rate, benefitCardDiscount: rate }
    const spu = goods.rows.find((one) => one.id === right.rightId)
    return { ...right, priceUp: spu?.priceUp, priceDown: spu?.priceDown }
  }
  api.get('/mall/rechargecard/user/page', ({ query }) =>
    paged(userCards.rows, { descs: 'create_time', ...query }),
  )
  api.get('/mall/rechargecard/user/:id{[0-9]+}', ({ params }) => {
    const held = userCards.get(params.id)
    return {
      ...held,
      orderNo: orders.rows.filter((order) => order.relationId === held.id).at(-1)?.orderNo,
      card: cards.get(held.cardId),
      discountRights: held.discountRights.map(toldDiscount),
    }
  })

  function give(cardId: string, userId: string) {
    const held = userCards.add(issue(needIssuable(cards.get(cardId), store), customers.get(userId)))
    noteChange(store, held, 'given', held.remainAmount, `发放${held.cardName}`)
    return held
  }
  // One customer has a card of another shop, too, which joint shops take.
  const salonCard = cards.rows.find(({ name }) => name === '素颜坊尊享储值卡')!
  give(salonCard.id, customers.rows[10]!.id).scope = 4

  // With `oldCardId` the new card takes the place of the one that the customer holds.
  api.post<{ cardId: string; userId: string; oldCardId?: string }>('/mall/rechargecard/user', ({ body }) => {
    const held = give(body.cardId, body.userId)
    const old = userCards.rows.find(
      (one) =>
        one !== held && one.cardId === body.oldCardId && one.userId === body.userId && one.status === 1,
    )
    if (old) old.status = -1
    return held
  })
  api.put('/mall/rechargecard/user/cancel', ({ body }) =>
    userCards.step(body.id, { status: 1 }, { status: -1 }, '该卡已失效'),
  )

  const topUps = sampleTopUps(cards.rows, coupons.rows)
  api.get('/mall/investOption/card/page', ({ query }) => paged(topUps, query))

  /** What the counter sells. */
  api.get('/mall/card/listPage', ({ query: { page, size, type }, shopId }) => {
    const offered = select(cards.rows, { shopId, cardType: type, status: 1 })
    return paged(
      offered.map((card) => ({
        id: card.id,
        name: card.name,
        price: Number(card.amount),
        stock: card.num === '-1' ? -1 : Number(card.num) - issued(card, store),
        exp: {
          spus: card.ris
            .filter((group) => group.risType === 3)
            .flatMap(({ rights }) => rights.map(({ rightName, num }) => ({ name: rightName, count: num }))),
        },
      })),
      { page, size },
    )
  })

  const heldBy = (userId = '', cardType = '') =>
    userCards.rows
      .filter(isHeldBy(userId))
      .filter((card) => !cardType || String(card.cardType) === cardType)
      .map((card) => ({ ...card, userInfo: { realName: '', nickName: customers.get(userId).nickName } }))
  api.get('/mall/rechargecard/user/info/:userId', ({ params, query }) =>
    heldBy(params.userId, query.scene === 'recharge' ? '1' : ''),
  )

  interface Wish {
    card: Card
    userId: string
    /** Who sells it. */
    user: User
    price: number
    /** Taken off the price. */
    couponPrice?: number
    /** The customer's card that is to grow. */
    relationId?: string
    /** The coupons that come with it. */
    gifts?: string[]
  }

  /** An order that takes effect when it is paid. */
  function order({ card, userId, user, price, couponPrice = 0, relationId, gifts = [] }: Wish) {
    if (!(price > 0 && couponPrice >= 0 && couponPrice <= price)) refuse('请输入正确的金额')
    const placed = placedOrder({
      kind: cardSale,
      shopId: card.shopId,
      buyer: customers.get(userId),
      bought: [
        {
          spuId: card.id,
          skuId: '',
          spuName: card.name,
          specInfo: '',
          picUrl: picture('card'),
          salesPrice: price,
          quantity: 1,
          couponPrice,
        },
      ],
      createTime: timeText(),
      billedBy: user.id,
    })
    return orders.add({ ...placed, platformOrderType: 1, relationId, gifts })
  }

  const held = ({ id, userId }: { id: string; userId: string }) =>
    userCards.rows.filter(isHeldBy(userId)).find((card) => card.id === id) ?? refuse('该客户没有这张卡')

  interface Purchase {
    cardId: string
    userId: string
    changePrice?: string
    /** What the counter has asked him. */
    nickName?: string
    sex?: string
    birthday?: string
  }
  api.post<Purchase>(
    '/mall/rechargecard/user/buy',
    ({ user, body: { cardId, userId, changePrice, nickName, sex, birthday } }) => {
      const card = needIssuable(cards.get(cardId), store)
      const couponPrice = Number(changePrice ?? 0)
      if (nickName && birthday) customers.change({ id: userId, nickName, sex: Number(sex), birthday })
      return order({ card, userId, user, price: Number(card.amount), couponPrice })
    },
  )
  api.post<{ id: string; userId: string; amount: string; investOptionId?: string }>(
    '/mall/rechargecard/user/recharge',
    ({ user, body }) => {
      const { id: relationId, cardId, userId } = held(body)
      const option = topUps.find((one) => one.id === body.investOptionId)
      const price = option?.giveAmount ?? Number(body.amount)
      const gifts = option?.coupons.map((coupon) => coupon.id)
      return order({ card: cards.get(cardId), userId, user, price, relationId, gifts }).orderNo
    },
  )
}

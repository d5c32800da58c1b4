import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import type { Store } from '../../store.ts'
import type { Order } from '../orders/order.ts'
import { type UserCard, isHeldBy } from './cards.samples.ts'

const isOver = ({ status, endTime }: UserCard) =>
  status !== 1 || Boolean(endTime && Date.parse(endTime) < Date.now())

/** A service on a customer's card, by its entitlement. */
function find({ userCards }: Store, id: string | undefined) {
  const card = userCards.rows.find((one) => one.serviceRights.some((right) => right.id === id))
  const right = card?.serviceRights.find((one) => one.id === id)
  return card && right ? { card, right } : refuse('该卡项服务不存在')
}

/** The card that pays for its holder's order. Of several of one option it is the first with enough on it. */
export function payingCard({ userCards }: Store, order: Order, cardId: string | undefined): UserCard {
  const held = userCards.rows.filter(isHeldBy(order.userId)).filter((card) => card.cardId === cardId)
  const card = held.find((one) => one.remainAmount >= order.paymentPrice) ?? held[0] ?? refuse('请选择充值卡')
  if (card.cardType !== 1) refuse('只有充值卡可以付款')
  if (Number(card.scope) === 3 && card.shopId !== order.shopId) refuse('该卡仅限售卡门店使用')
  return card
}

function countUse({ card, right }: ReturnType<typeof find>, sign: 1 | -1) {
  right.num -= sign
  right.used += sign
  card.remainNum -= sign
  card.consumeTimes += sign
}

/** Pays for a service with one of the uses that are left. */
export function takeUse(store: Store, id: string, { userId, spuId }: { userId: string; spuId: string }) {
  const { card, right } = find(store, id)
  if (card.userId !== userId || right.rightId !== spuId) refuse('该卡项不包含此服务')
  if (isOver(card)) refuse('该卡已失效')
  if (right.num < 1) refuse('该服务的可用次数不足')
  countUse({ card, right }, 1)
}

/** The customer had no service after all. */
export const returnUse = (store: Store, id: string) => countUse(find(store, id), -1)

export const cardServices: Part = (api, store) => {
  api.get('/mall/packageDetail/detail/:id', ({ params, query }) => {
    const { card, right } = find(store, params.id)
    if (right.rightId !== query.spuId) refuse('该卡项不包含此服务')
    const { id: spuId, name: spuName, picUrls } = store.goods.get(right.rightId)
    return {
      id: right.id,
      userId: card.userId,
      userName: card.nickName,
      headimgUrl: card.headimgUrl,
      spuId,
      spuName,
      picUrl: picUrls[0],
      allCount: right.num + right.used,
      count: right.used,
      // The back end spells it so.
      statsu: isOver(card) ? 3 : 1,
    }
  })
}

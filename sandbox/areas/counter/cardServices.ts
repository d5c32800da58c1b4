import type { EndpointGroup } from '../../app.ts'
import { refuse } from '../../framework/refusal.ts'
import { roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Order } from '../orders/order.ts'
import { areJointShops } from '../shop/associations.ts'
import { changeCardBalance } from './cardChanges.ts'
import { type UserCard, isCardValid } from './cards.samples.ts'

/** Why a card counts for nothing in a shop: neither its money nor its services and discounts. Empty where it counts. */
function cardRejectionReason(store: Store, card: UserCard, shopId: string): string {
  if (!isCardValid(card)) return '该卡已失效'
  if (card.shopId === shopId) return ''
  if (Number(card.scope) === 3) return '该卡仅限售卡门店使用'
  return areJointShops(store, card.shopId, shopId) ? '' : '该卡仅限联营门店使用'
}

/** A customer's cards that count in a shop. */
export const usableCards = (store: Store, userId: unknown, shopId: string) =>
  store.userCards.rows.filter((card) => card.userId === userId && !cardRejectionReason(store, card, shopId))

/** A service on a customer's card, by its entitlement. */
function findCardService({ userCards }: Store, id: string | undefined) {
  const card = userCards.rows.find((one) => one.serviceRights.some((right) => right.id === id))
  const right = card?.serviceRights.find((one) => one.id === id)
  return card && right ? { card, right } : refuse('该卡项服务不存在')
}

/** The card that pays for its holder's order. Of several of one option it is the first with enough on it. */
export function findPayingCard(store: Store, order: Order, cardId: string | undefined): UserCard {
  const { userId, shopId, paymentPrice, platformOrderType } = order
  if (platformOrderType) refuse('购卡和充值不能使用充值卡付款')
  const held = store.userCards.rows.filter((card) => card.userId === userId && card.cardId === cardId)
  const any = held[0] ?? refuse('请选择充值卡')
  if (any.cardType !== 1) refuse('只有充值卡可以付款')
  const paying = held.filter((card) => !cardRejectionReason(store, card, shopId))
  return (
    paying.find((card) => card.remainAmount >= paymentPrice) ??
    paying[0] ??
    refuse(cardRejectionReason(store, any, shopId))
  )
}

/** Each use is worth its part of what the card has cost; with a card that holds money, services come free. */
function changeUseCount(
  store: Store,
  { card, right }: ReturnType<typeof findCardService>,
  sign: 1 | -1,
  orderNo: string,
) {
  right.num -= sign
  right.used += sign
  card.remainNum -= sign
  card.consumeTimes += sign
  if (card.cardType === 1) return
  const worth = card.remainAmount + card.consumPrice
  const left = roundMoney((worth * card.remainNum) / (card.remainNum + card.consumeTimes))
  changeCardBalance(store, card.id, roundMoney(left - card.remainAmount), orderNo)
}

interface PlacedOrder {
  orderNo: string
  userId: string
  shopId: string
  listOrderItem: { spuId: string }[]
}

/** Pays for a service with one of the uses that are left. */
export function redeemCardService(
  store: Store,
  entitlementId: string,
  { orderNo, userId, shopId, listOrderItem }: PlacedOrder,
) {
  const { card, right } = findCardService(store, entitlementId)
  if (card.userId !== userId || right.rightId !== listOrderItem[0]!.spuId) refuse('该卡项不包含此服务')
  const fault = cardRejectionReason(store, card, shopId)
  if (fault) refuse(fault)
  if (right.num < 1) refuse('该服务的可用次数不足')
  changeUseCount(store, { card, right }, 1, orderNo)
}

/** The customer had no service after all. */
export const returnCardService = (
  store: Store,
  { packageId, orderNo }: Pick<Order, 'packageId' | 'orderNo'>,
) => changeUseCount(store, findCardService(store, packageId), -1, orderNo)

export const cardServiceEndpoints: EndpointGroup = (api, store) => {
  // The shop scans what he shows when he wants a service of a bundle that he has bought.
  store.customerPhone.offer(() =>
    store.userCards.rows
      .filter((card) => card.orderId && isCardValid(card))
      .flatMap(({ cardName, serviceRights, shopId: shopIds }) =>
        serviceRights
          .filter(({ num }) => num > 0)
          .map(({ id, num, rightId: spuId, rightName }) => ({
            id: `code-${id}`,
            about: () => ({
              title: `${rightName} 核销码`,
              note: `${cardName}，剩余${num}次 ${JSON.stringify({ type: 'card_service', shopIds, userPackageDetailId: id, spuId })}`,
            }),
            answers: {},
          })),
      ),
  )

  api.get('/mall/packageDetail/detail/:id', ({ params, query, shopId }) => {
    const { card, right } = findCardService(store, params.id)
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
      statsu: cardRejectionReason(store, card, shopId) ? 3 : 1,
    }
  })
}

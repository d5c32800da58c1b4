import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Order } from '../orders/order.ts'
import { areJointShops } from '../shop/associations.ts'
import { changeCardBalance } from './cardChanges.ts'
import { type UserCard, isCardValid } from './cards.samples.ts'

/** Returns why a card can't be used in a shop, or an empty text if the card can be used. */
function cardRejectionReason(store: Store, card: UserCard, shopId: string): string {
  if (!isCardValid(card)) return '该卡已失效'
  if (card.shopId === shopId) return ''
  if (Number(card.scope) === 3) return '该卡仅限售卡门店使用'
  return areJointShops(store, card.shopId, shopId) ? '' : '该卡仅限联营门店使用'
}

export const usableCards = (store: Store, userId: unknown, shopId: string) =>
  store.userCards.rows.filter((card) => card.userId === userId && !cardRejectionReason(store, card, shopId))

/** Finds a service on a customer's card. `id` is different on each card, even for the same service. */
function findCardService({ userCards }: Store, id: string | undefined) {
  const card = userCards.rows.find((one) => one.serviceRights.some((right) => right.id === id))
  const right = card?.serviceRights.find((one) => one.id === id)
  return card && right ? { card, right } : refuse('该卡项服务不存在')
}

/**
 * Finds the customer's card that pays for an order. `cardId` is the id of the card product. If the customer has several cards of
 * this product, the first one with enough money is used.
 */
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

/**
 * Subtracts one use of a service from a customer's card (`sign` 1) or gives the use back (`sign` -1). On cards that are only
 * valid for services, the balance is the value of the remaining uses, so it changes too.
 */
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

/** Pays for a service with one of the remaining uses on the customer's card. */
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

/** Gives one use back to the customer's card after a service was cancelled. */
export const returnCardService = (
  store: Store,
  { packageId, orderNo }: Pick<Order, 'packageId' | 'orderNo'>,
) => changeUseCount(store, findCardService(store, packageId), -1, orderNo)

export const cardServiceEndpoints: EndpointGroup = (api, store) => {
  // For each service of a purchased bundle that has uses left, the simulated customer's phone shows the content of a QR code. The
  // shop scans this QR code to redeem the service.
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
      // The remote back end misspells "status" as `statsu`, so the local back end does the same.
      statsu: cardRejectionReason(store, card, shopId) ? 3 : 1,
    }
  })
}

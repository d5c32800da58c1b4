import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import type { Store } from '../../store.ts'
import type { CardProduct } from './cards.samples.ts'
import { type SentGroup, isMoney, isPositiveCount, toStoredRightGroup } from './rights.ts'

/** Card product (a card that the shop sells) in a request. The app sends entered numbers as text. */
interface SentCardProduct extends Partial<Record<Exclude<keyof CardProduct, 'ris'>, unknown>> {
  ris?: SentGroup[]
}

/**
 * Functions that validate a card's `effectiveValue`, by its `effectiveType`. 1: valid forever ("-1"), 2: number of days, 3: end
 * date
 */
const validities: Record<string, (value: unknown) => boolean> = {
  1: (value) => value === '-1',
  2: isPositiveCount,
  3: (value) => /^\d{4}-\d\d-\d\d$/.test(String(value)),
}

/**
 * Types of benefits that a card must contain, by type of card. Stored-value cards (type 1) have all four types of benefits, all
 * other cards only have services (type 3).
 */
const rightTypes: Record<string, string> = { 1: '1,2,3,4', 2: '3', 3: '3' }

export const countIssuedCards = ({ id }: CardProduct, { userCards }: Store): number =>
  userCards.rows.filter(({ cardId }) => cardId === id).length

/** Refuses to issue a card that is void or sold out. */
export function requireIssuable(card: CardProduct, store: Store): CardProduct {
  if (card.status !== 1) refuse('该卡已失效')
  if (Number(card.num) > 0 && countIssuedCards(card, store) >= Number(card.num))
    refuse('该卡已达发卡数量上限')
  return card
}

export const cardProductEndpoints: EndpointGroup = (api, store) => {
  const { cardBenefitTypes, cards, shops } = store
  api.get('/mall/rightsinterests/page', ({ query }) => paginate(cardBenefitTypes, query))

  // With `amount`, the list only contains cards that cost more than this amount.
  api.get('/mall/rechargecard/page', ({ query: { amount, ...query }, shopId }) => {
    const dearer = cards.rows.filter((card) => !amount || Number(card.amount) > Number(amount))
    return paginate(
      dearer.map((card) => ({ ...card, salesCount: countIssuedCards(card, store) })),
      { shopId, ...query },
    )
  })
  api.get('/mall/rechargecard/:id{[0-9]+}', ({ params }) => cards.get(params.id))

  /** Validates a card product from a request and converts it to its stored form. */
  function checkCard(card: SentCardProduct) {
    const { name, cardType, amount, balance, giveAmount, effectiveType, effectiveValue, num, ris = [] } = card
    const shop = shops.rows.find(({ id }) => id === card.shopId) ?? refuse('请先选择店铺')
    if (!String(name ?? '').trim()) refuse('卡名称不能为空')
    if (![amount, balance, giveAmount || 0].every(isMoney)) refuse('请输入正确的金额')
    if (!validities[String(effectiveType)]?.(effectiveValue)) refuse('请设置正确的有效期')
    if (String(num) !== '-1' && !isPositiveCount(num)) refuse('请输入正确的发卡数量')
    if (ris.map(({ risType }) => risType).join() !== rightTypes[String(cardType)])
      refuse('卡权益与卡类型不符')
    const groups = ris.map((group) =>
      toStoredRightGroup(store, { ...group, giveType: Number(group.risType) === 4 ? 3 : 1 }),
    )
    if (Number(cardType) !== 1 && !groups[0]!.rights.length) refuse('请选择赠送服务')
    return {
      ...card,
      shopName: shop.name,
      amount: Number(amount),
      balance: Number(balance),
      giveAmount: Number(giveAmount || 0),
      effectiveType: Number(effectiveType),
      effectiveValue: String(effectiveValue),
      num: String(num),
      ris: groups,
    }
  }

  api.post<SentCardProduct>(
    '/mall/rechargecard',
    ({ body }) => void cards.add({ ...checkCard(body), status: 1 }),
  )
  api.put<SentCardProduct>('/mall/rechargecard', ({ body }) => {
    const card = cards.get(body.id)
    const { cardType, scope, giveAmount, status, createTime } = card
    const changed = checkCard({ ...body, cardType, scope, giveAmount, status, createTime })
    if (changed.num !== '-1' && Number(changed.num) < countIssuedCards(card, store))
      refuse('发卡数量不能少于已发出的数量')
    cards.replace(changed)
  })
  api.put('/mall/rechargecard/destroy/:id', ({ params }) => {
    cards.changeIf(params.id, { status: 1 }, { status: -1 }, '该卡已作废')
    for (const card of store.userCards.rows) if (card.cardId === params.id) card.status = -1
  })
}

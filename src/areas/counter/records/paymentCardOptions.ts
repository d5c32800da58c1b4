import { is } from '@/common/codes'
import { cardNameWithBalance } from './heldCard'
import type { UserCardRecord } from './heldCard'

/** Cards that a payment can name: it names the card product, and so all that a customer holds of it. */
export interface PaymentCardOption {
  cardId: string
  lable: string
  count: number
  /** Where they come from, unless it is this shop. */
  shopName?: string | null
}

/** Only money pays, and some cards only in the shop that has sold them. */
const canPayIn = (shopId: string | undefined) => (card: UserCardRecord) =>
  is(card.cardType ?? 1, 1) && !(is(card.scope, 3) && card.shopId && card.shopId !== shopId)

/** The cards with which a customer can pay in a shop. */
export function paymentCardOptions(
  heldCards: readonly UserCardRecord[],
  shopId: string | undefined,
): PaymentCardOption[] {
  const cards = heldCards.filter(canPayIn(shopId))
  const options = [...new Set(cards.map(({ cardId }) => cardId))]
  return options.map((cardId) => {
    const [first, ...others] = cards.filter((card) => card.cardId === cardId)
    const shopName = first!.shopId === shopId ? undefined : first!.shopName
    if (!others.length) return { cardId, lable: cardNameWithBalance(first!), count: 1, shopName }
    const balances = [first!, ...others].map(({ remainAmount }) => remainAmount || 0)
    const count = balances.length
    return { cardId, lable: `${first!.cardName}（${count}张，余额 ${balances.join('、')}）`, count, shopName }
  })
}

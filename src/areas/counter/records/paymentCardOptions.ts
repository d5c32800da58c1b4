import { is } from '@/common/codes'
import { cardNameWithBalance } from './heldCard'
import type { UserCardRecord } from './heldCard'

/**
 * Option for paying with a card. Payments only contain the `cardId` of the card product, so all cards of one product share an
 * option.
 */
export interface PaymentCardOption {
  cardId: string
  label: string
  count: number
  /** Shop that sold the cards. Empty for the current shop. */
  shopName?: string | null
}

/**
 * Returns a filter for cards that a shop accepts for payments. Only stored-value cards are accepted, and some of them only in the
 * shop that sold the card.
 */
const canPayIn = (shopId: string | undefined) => (card: UserCardRecord) =>
  is(card.cardType ?? 1, 1) && !(is(card.scope, 3) && card.shopId && card.shopId !== shopId)

export function paymentCardOptions(
  heldCards: readonly UserCardRecord[],
  shopId: string | undefined,
): PaymentCardOption[] {
  const cards = heldCards.filter(canPayIn(shopId))
  const options = [...new Set(cards.map(({ cardId }) => cardId))]
  return options.map((cardId) => {
    const [first, ...others] = cards.filter((card) => card.cardId === cardId)
    const shopName = first!.shopId === shopId ? undefined : first!.shopName
    if (!others.length) return { cardId, label: cardNameWithBalance(first!), count: 1, shopName }
    const balances = [first!, ...others].map(({ remainAmount }) => remainAmount || 0)
    const count = balances.length
    return { cardId, label: `${first!.cardName}（${count}张，余额 ${balances.join('、')}）`, count, shopName }
  })
}

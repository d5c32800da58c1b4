import { refuse } from '../../framework/refusal.ts'
import { timeText, roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { UserCard } from './cards.samples.ts'

/** Codes for the reason why the balance of a customer's card has changed. */
const changeReasons = { sold: 1, given: 2, refunded: 4, spent: 101, paidOut: 102 }

/** Whether a change of a card's balance is the payment for an order or the refund of an order. */
export const isCardPaymentOrRefund = ({ utype }: { utype: number }): boolean =>
  [changeReasons.refunded, changeReasons.spent].includes(utype)

/** Builds the sample balance history of a card: its purchase, then payments of at most 200 yuan each. */
export function sampleCardChanges({ id: cardId, ...card }: UserCard) {
  const { startTime, cardName, remainAmount, consumPrice } = card
  const bought = roundMoney(remainAmount + consumPrice)
  const visits = Math.ceil(consumPrice / 200)
  const [amount, step] = [consumPrice / visits, (Date.now() - Date.parse(startTime)) / (visits + 1)]
  const purchase = {
    cardId,
    utype: changeReasons.sold,
    amount: bought,
    balance: bought,
    detail: `购买${cardName}`,
    createTime: startTime,
  }
  return [
    purchase,
    ...Array.from({ length: visits }, (_, index) => ({
      cardId,
      utype: changeReasons.spent,
      amount: -roundMoney(amount),
      balance: roundMoney(bought - amount * (index + 1)),
      detail: '到店消费',
      createTime: timeText(Date.parse(startTime) + step * (index + 1)),
    })),
  ]
}

/** Adds an entry to the balance history of a customer's card. */
export function addCardChange(
  { cardChanges }: Store,
  { id: cardId, remainAmount: balance }: UserCard,
  reason: keyof typeof changeReasons,
  amount: number,
  detail: string,
): void {
  cardChanges.add({ cardId, utype: changeReasons[reason], amount: roundMoney(amount), balance, detail })
}

/** Changes the balance of a customer's card. A negative amount is a payment, a positive amount is a refund. */
export function changeCardBalance(store: Store, cardId: string, amount: number, orderNo: string): void {
  const card = store.userCards.get(cardId)
  const remainAmount = roundMoney(card.remainAmount + amount)
  if (remainAmount < 0) refuse('充值卡余额不足')
  const consumPrice = roundMoney(card.consumPrice - amount)
  store.userCards.change({ id: cardId, remainAmount, consumPrice })
  addCardChange(store, card, amount < 0 ? 'spent' : 'refunded', amount, `订单${orderNo}`)
}

/*
 * Passes a mixed list of held cards to `paymentCardOptions` and compares the complete result, so
 * filtering, grouping, labels and order are checked together.
 */
import { expect, test } from 'vitest'
import type { UserCardRecord } from './heldCard'
import { paymentCardOptions } from './paymentCardOptions'

const card = (cardId: string, fields: Partial<UserCardRecord> = {}): UserCardRecord => ({
  id: `${cardId} of the customer`,
  cardId,
  cardName: `储值卡${cardId}`,
  cardType: 1,
  status: 1,
  userId: '7',
  remainAmount: 50,
  ...fields,
})

test('offers only usable stored-value cards for a payment, and groups cards of the same product', () => {
  // Card 3 is dropped because its scope binds it to another shop, card 5 because of its type. The
  // two cards with id 1 stand apart on purpose: their option takes the place of the first one, and
  // a balance of 0 still counts.
  const held = [
    card('1', { remainAmount: 0 }),
    card('2', { scope: 3, shopId: 'here', shopName: '鲜果' }),
    card('3', { scope: '3', shopId: 'elsewhere' }),
    card('4', { scope: 1, shopId: 'elsewhere', shopName: '素颜坊', remainAmount: '8.5' }),
    card('5', { cardType: 3 }),
    card('1', { remainAmount: 550 }),
  ]
  expect(paymentCardOptions(held, 'here')).toEqual([
    { cardId: '1', label: '储值卡1（2张，余额 0、550）', count: 2 },
    { cardId: '2', label: '储值卡2（余额 50）', count: 1 },
    { cardId: '4', label: '储值卡4（余额 8.5）', count: 1, shopName: '素颜坊' },
  ])
})

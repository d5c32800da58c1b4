import { table } from '../../frame/rows.ts'
import { newId } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { sampleChanges } from './cardChanges.ts'
import { sampleCards, sampleRights, sampleUserCards } from './cards.samples.ts'

export const rights = () => sampleRights()
export const cards = ({ coupons, goods, rights, sellers }: Store) =>
  table(sampleCards(sellers, goods.rows, coupons.rows, rights))
export const userCards = ({ cards, customers }: Store) =>
  table(sampleUserCards(cards.rows, customers.rows), undefined, { isShared: true })
/** How the balance of each customer's card has come about. */
export const cardChanges = ({ userCards }: Store) =>
  table(userCards.rows.flatMap(sampleChanges).map((change) => ({ ...change, id: newId() })))

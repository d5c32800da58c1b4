import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleCards, sampleRights, sampleUserCards } from './cards.samples.ts'

export const rights = () => sampleRights()
export const cards = ({ coupons, goods, rights, sellers }: Store) =>
  table(sampleCards(sellers, goods.rows, coupons.rows, rights))
export const userCards = ({ cards, customers }: Store) => table(sampleUserCards(cards.rows, customers.rows))

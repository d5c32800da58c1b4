/*
 * Fills the store's card tables with sample rows. User cards are derived from cards and customers,
 * and card changes from user cards, so each table's sources must be available before it is
 * created.
 */
import { createTable } from '../../framework/createTable.ts'
import { newId } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { sampleCardChanges } from './cardChanges.ts'
import { sampleCardProducts, sampleCardBenefitTypes, sampleUserCards } from './cards.samples.ts'

export const createCardBenefitTypes = (): { id: string; type: number }[] => sampleCardBenefitTypes()
export const createCardsTable = ({ cardBenefitTypes, coupons, goods, sellers }: Store) =>
  createTable(sampleCardProducts(sellers, goods.rows, coupons.rows, cardBenefitTypes))
export const createUserCardsTable = ({ cards, customers }: Store) =>
  createTable(sampleUserCards(cards.rows, customers.rows), undefined, { isWritableByEveryShop: true })
/**
 * Each change gets a fresh id, which replaces one it may already carry.
 */
export const createCardChangesTable = ({ userCards }: Store) =>
  createTable(userCards.rows.flatMap(sampleCardChanges).map((change) => ({ ...change, id: newId() })))

/*
 * Builds the shop area's tables from sample data. The tables depend on each other: shops need the
 * settings and at least one category, associations and sellers are made from the shops, and group
 * meal applications and sale times need the sellers. The store therefore has to provide them in
 * that order.
 */
import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleAssociations } from './associations.samples.ts'
import { sampleGroupMealApplications, sampleSaleTimes } from './groupMeals.samples.ts'
import { type Shop, enterprise, isChargingSite, sampleShops } from './shops.ts'

export const createShopsTable = ({ settings, categories }: Store) =>
  createTable(sampleShops(settings, categories.rows[0]!.id), undefined, { hasShopsAsRows: true })

export const createAssociationsTable = ({ shops }: Store) => createTable(sampleAssociations(shops.rows))

export const createEnterprisesTable = () => createTable([enterprise])

/** Returns the sample shops that sell goods and cards, for creating sample data. To look up a shop, use `store.shops` instead. */
export const createSellers = ({ shops: allShops }: Store): Shop[] =>
  allShops.rows.filter((shop) => !isChargingSite(shop))

export const createGroupMealApplicationsTable = ({ sellers }: Store) =>
  createTable(sampleGroupMealApplications(sellers))
/**
 * All slots go to the third seller, the restaurant in the sample list, so reordering the shops
 * would move them to another one.
 */
export const createSaleTimesTable = ({ sellers }: Store) =>
  createTable(sampleSaleTimes.map((slot) => ({ ...slot, shopId: sellers[2]!.id })))

import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleAssociations } from './associations.samples.ts'
import { sampleGroupMealApplications, sampleSaleTimes } from './groupMeals.samples.ts'
import { type Shop, enterprise, isChargingSite, sampleShops } from './shops.ts'

export const createShopsTable = ({ settings, categories }: Store) =>
  createTable(sampleShops(settings, categories.rows[0]!.id), undefined, { hasShopsAsRows: true })

/** Which shops are joint, or have asked for it. */
export const createAssociationsTable = ({ shops }: Store) => createTable(sampleAssociations(shops.rows))

/** The companies that shops belong to. */
export const createEnterprisesTable = () => createTable([enterprise])

/** The sample shops that sell goods and cards. Only samples are made from them: to look up a shop, use `store.shops`. */
export const createSellers = ({ shops: allShops }: Store): Shop[] =>
  allShops.rows.filter((shop) => !isChargingSite(shop))

/** The shops' applications to sell group meals, and when those of the restaurant are delivered. */
export const createGroupMealApplicationsTable = ({ sellers }: Store) =>
  createTable(sampleGroupMealApplications(sellers))
export const createSaleTimesTable = ({ sellers }: Store) =>
  createTable(sampleSaleTimes.map((slot) => ({ ...slot, shopId: sellers[2]!.id })))

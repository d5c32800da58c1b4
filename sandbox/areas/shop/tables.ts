import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleAssociations } from './associations.samples.ts'
import { sampleGroupMeals, sampleSaleTimes } from './groupMeals.samples.ts'
import { type Shop, enterprise, isSite, sampleShops } from './shops.ts'

export const shops = ({ settings, categories }: Store) =>
  table(sampleShops(settings, categories.rows[0]!.id), undefined, { isShop: true })

/** Which shops are joint, or have asked for it. */
export const associations = ({ shops }: Store) => table(sampleAssociations(shops.rows))

/** The companies that shops belong to. */
export const enterprises = () => table([enterprise])

/** The sample shops that sell goods and cards. Only samples are made from them: to look up a shop, use `store.shops`. */
export const sellers = ({ shops }: Store): Shop[] => shops.rows.filter((shop) => !isSite(shop))

/** Which shops may sell group meals, and when those of the restaurant can be had. */
export const groupMeals = ({ sellers }: Store) => table(sampleGroupMeals(sellers))
export const saleTimes = ({ sellers }: Store) =>
  table(sampleSaleTimes.map((slot) => ({ ...slot, shopId: sellers[2]!.id })))

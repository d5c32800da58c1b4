import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { enterprise, isSite, sampleShops } from './shops.ts'

export const shops = ({ settings, categories }: Store) => table(sampleShops(settings, categories.rows[0]!.id))

/** The companies that shops belong to. */
export const enterprises = () => table([enterprise])

/** Those that sell goods and cards. */
export const sellers = ({ shops }: Store) => shops.rows.filter((shop) => !isSite(shop))

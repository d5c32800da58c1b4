import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { isSite, sampleShops } from './shops.ts'

export const shops = ({ settings }: Store) => table(sampleShops(settings))

/** Those that sell goods and cards. */
export const sellers = ({ shops }: Store) => shops.rows.filter((shop) => !isSite(shop))

import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleConsigned } from './consignment.ts'
import {
  sampleCategories,
  sampleGoods,
  sampleShopCategories,
  sampleSpecs,
  sampleSpecValues,
} from './goods.samples.ts'
import { completeCategory, completeGoods } from './goods.ts'

export const categories = () => table(sampleCategories())
export const shopCategories = ({ sellers }: Store) => table(sampleShopCategories(sellers), completeCategory)
export const specs = ({ sellers }: Store) => table(sampleSpecs(sellers))
export const specValues = ({ sellers, specs }: Store) => table(sampleSpecValues(sellers, specs.rows))

export const goods = ({ categories, coupons, sellers, shopCategories, shops, specs, specValues }: Store) =>
  table(
    sampleGoods(sellers, categories.rows, shopCategories.rows, specs.rows, specValues.rows, coupons.rows),
    (spu) => completeGoods(spu, shops),
  )

/** What shops sell for others, apart from their own goods. */
export const consigned = ({ goods, sellers, shops }: Store) =>
  table(sampleConsigned(sellers, goods.rows), (spu) => ({
    ...completeGoods(spu, shops),
    marketId: spu.marketId,
  }))

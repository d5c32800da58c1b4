/*
 * Creates the tables for categories, specs and goods, filled with sample data. Each function reads
 * the tables it depends on from the store, so these must be created first: specs before their
 * values, categories and specs before goods, and goods before consigned goods.
 */
import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleConsignedGoods } from './consignment.ts'
import {
  sampleCategories,
  sampleGoods,
  sampleShopCategories,
  sampleSpecs,
  sampleSpecValues,
} from './goods.samples.ts'
import { checkAndCompleteCategory, checkAndCompleteGoods } from './goods.ts'

export const createCategoriesTable = () => createTable(sampleCategories())
export const createShopCategoriesTable = ({ sellers }: Store) =>
  createTable(sampleShopCategories(sellers), checkAndCompleteCategory)
export const createSpecsTable = ({ sellers }: Store) => createTable(sampleSpecs(sellers))
export const createSpecValuesTable = ({ sellers, specs }: Store) =>
  createTable(sampleSpecValues(sellers, specs.rows))

/**
 * The whole `shops` table is passed on instead of its rows, because `checkAndCompleteGoods` looks
 * up the shop's name in it for each goods record it checks.
 */
export const createGoodsTable = ({
  categories,
  coupons,
  sellers,
  shopCategories,
  shops,
  specs,
  specValues,
}: Store) =>
  createTable(
    sampleGoods(sellers, categories.rows, shopCategories.rows, specs.rows, specValues.rows, coupons.rows),
    (spu) => checkAndCompleteGoods(spu, shops),
  )

/** Creates the table of goods that shops resell for other shops. */
export const createConsignedTable = ({ goods, sellers, shops }: Store) =>
  createTable(sampleConsignedGoods(sellers, goods.rows), (spu) => ({
    ...checkAndCompleteGoods(spu, shops),
    marketId: spu.marketId,
  }))

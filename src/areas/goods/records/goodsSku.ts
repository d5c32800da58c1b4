import {
  commissionDoubt,
  isUnsignedNumberOrEmpty,
  isMoneyOrEmpty,
  isWholeNumberOrEmpty,
} from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { SpecRow } from './goodsSpec'
import type { GoodsSku, SkuSpec } from './goodsSpu'

type PriceAndStock = Pick<GoodsSku, 'salesPrice' | 'stock'>

/** Whether a price is entered and isn't negative. */
export const hasNonNegativePrice = ({ salesPrice }: PriceAndStock): boolean =>
  !isEmpty(salesPrice) && !(Number(salesPrice) < 0)

/** Returns an error text if one of the prices is invalid. */
export const priceProblem = (skus: readonly PriceAndStock[]): string | false =>
  (!skus.every(hasNonNegativePrice) && '销售价不能小于0') ||
  (!skus.every(({ salesPrice }) => isUnsignedNumberOrEmpty(salesPrice)) && '请输入正确的销售价') ||
  (!skus.every(({ salesPrice }) => isMoneyOrEmpty(salesPrice)) && '销售价最多保留两位小数')

/** Whether a stock is entered. 0 is a valid stock. */
export const hasStockEntered = ({ stock }: PriceAndStock): boolean => !isEmpty(stock)

export const stockProblem = (skus: readonly PriceAndStock[]): string | false =>
  (skus.some(({ stock }) => Number(stock) < 0) && '库存不能小于0') ||
  (!skus.every(({ stock }) => isWholeNumberOrEmpty(stock)) && '请输入正确的库存')

/**
 * Returns a warning for each SKU whose amount for calculating a commission is much higher than its price. That is probably a typing
 * error.
 */
export const skuCommissionDoubts = (
  skus: readonly Pick<GoodsSku, 'salesPrice' | 'commissionBase'>[],
): (string | false)[] =>
  skus.map(({ commissionBase, salesPrice }) => commissionDoubt(commissionBase, salesPrice))

/**
 * Returns a key for the SKU's combination of spec values, e.g. "red, M". The key doesn't depend on the order of the specs. Empty
 * for SKUs without specs.
 */
export const specCombinationKey = ({ specs }: Pick<GoodsSku, 'specs'>): string =>
  (specs ?? [])
    .map(({ specId, specValueId }) => `${specId}-${specValueId}`)
    .sort()
    .join('_')

const newSku = (): GoodsSku => ({
  costPrice: '',
  marketPrice: '',
  stock: '',
  volume: '',
  picUrl: '',
  enable: '1',
  picUrls: [],
  salesPrice: '',
})

/**
 * Creates a SKU for each combination of the selected spec values. Existing SKUs keep their id, prices and stock. The values of
 * the last spec change fastest, e.g. red S, red M, blue S, blue M.
 */
export function createSkus(specs: readonly SpecRow[], existing: readonly GoodsSku[] = []): GoodsSku[] {
  const known = new Map(existing.map((sku) => [specCombinationKey(sku), sku]))
  const choices = specs
    .map(({ id = '', value = '', leaf }) =>
      leaf
        .filter(({ checked }) => checked)
        .map((one) => ({ specId: id, specName: value, specValueId: one.id, specValueName: one.name })),
    )
    .filter((values) => values.length)
  if (!choices.length) return []
  return choices
    .reduce<SkuSpec[][]>(
      (sets, values) => sets.flatMap((set) => values.map((value) => [...set, value])),
      [[]],
    )
    .map((specs) => ({
      ...(known.get(specCombinationKey({ specs })) ?? newSku()),
      specs,
      specIds: specs.map(({ specId, specValueId }) => `${specId}-${specValueId}`).join('_'),
    }))
}

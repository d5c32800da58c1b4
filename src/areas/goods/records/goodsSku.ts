import { commissionDoubt, isNumericOrEmpty, isMoneyOrEmpty } from '@/common/amounts'
import { isEmpty } from '@/common/codes'
import type { SpecRow } from './goodsSpec'
import type { GoodsSku, SkuSpec } from './goodsSpu'

type PriceAndStock = Pick<GoodsSku, 'salesPrice' | 'stock'>

/** Whether a price is entered that is not below 0. */
export const hasNonNegativePrice = ({ salesPrice }: PriceAndStock): boolean =>
  !isEmpty(salesPrice) && !(Number(salesPrice) < 0)

/** Why the prices of these skus are refused. */
export const priceProblem = (skus: readonly PriceAndStock[]): string | false =>
  (!skus.every(hasNonNegativePrice) && '销售价不能小于0') ||
  (!skus.every(({ salesPrice }) => isNumericOrEmpty(salesPrice)) && '请输入正确的销售价') ||
  (!skus.every(({ salesPrice }) => isMoneyOrEmpty(salesPrice)) && '销售价最多保留两位小数')

/** Nothing left is a stock, too. */
export const hasStockEntered = ({ stock }: PriceAndStock): boolean => !isEmpty(stock)

export const stockProblem = (skus: readonly PriceAndStock[]): string | false =>
  (skus.some(({ stock }) => Number(stock) < 0) && '库存不能小于0') ||
  (!skus.every(({ stock }) => isNumericOrEmpty(stock)) && '请输入正确的库存')

/** What may be a slip in the bases of their commissions. */
export const skuCommissionDoubt = (
  skus: readonly Pick<GoodsSku, 'salesPrice' | 'commissionBase'>[],
): string | false | undefined =>
  skus.map(({ commissionBase, salesPrice }) => commissionDoubt(commissionBase, salesPrice)).find(Boolean)

/** What tells a sku from the others of its goods, in whatever order the specs stand; empty for a single one. */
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
 * Returns a sku for each combination of the checked values. An existing one keeps its id, prices and stock. The last spec's
 * values change fastest.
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

import { isEmpty } from '@/common/codes'
import type { SpecRow } from './goodsSpec'
import type { GoodsSku, SkuSpec } from './goodsSpu'

/** Whether it can be sold; it may be free. */
export const hasPrice = ({ salesPrice }: GoodsSku) => !isEmpty(salesPrice) && Number(salesPrice) >= 0

/** A new sku for each combination of the checked values. The last spec's values change fastest. */
export function skusOf(specs: readonly SpecRow[]): GoodsSku[] {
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
      specs,
      specIds: specs.map(({ specId, specValueId }) => `${specId}-${specValueId}`).join('_'),
      costPrice: '',
      marketPrice: '',
      stock: '',
      volume: '',
      picUrl: '',
      enable: '1',
      picUrls: [],
      salesPrice: '',
    }))
}

import { expect, test } from 'vitest'
import { skusOf } from './goodsSku'

/** A spec with its checked values in capitals. */
const spec = (id: string, values: string) => ({
  id,
  value: `name of ${id}`,
  leaf: [...values].map((value) => ({ id: value, name: value, checked: value < 'a' })),
})

test.each([
  [
    'every combination, the first spec changing slowest',
    [spec('1', 'AB'), spec('2', 'CDE'), spec('3', 'F')],
    ['1-A_2-C_3-F', '1-A_2-D_3-F', '1-A_2-E_3-F', '1-B_2-C_3-F', '1-B_2-D_3-F', '1-B_2-E_3-F'],
  ],
  [
    'specs without a checked value and rows without a spec left out',
    [spec('1', 'aBC'), spec('2', 'de'), { leaf: [] }, spec('4', 'Fg')],
    ['1-B_4-F', '1-C_4-F'],
  ],
  ['none for no checked value', [spec('1', 'ab'), { leaf: [] }], []],
])('skus: %s', (_, specs, specIds) => {
  expect(skusOf(specs).map((sku) => sku.specIds)).toEqual(specIds)
})

test('a new sku names its specs and values, and has no prices yet', () => {
  expect(skusOf([spec('1', 'A')])).toEqual([
    {
      specs: [{ specId: '1', specName: 'name of 1', specValueId: 'A', specValueName: 'A' }],
      specIds: '1-A',
      ...{ salesPrice: '', costPrice: '', marketPrice: '', stock: '', volume: '' },
      ...{ enable: '1', picUrl: '', picUrls: [] },
    },
  ])
})

import { expect, test } from 'vitest'
import { createSkus } from './goodsSku'

/** Creates a spec with one value per letter. Capital letters stand for selected values. */
const spec = (id: string, values: string) => ({
  id,
  value: `name of ${id}`,
  leaf: [...values].map((value) => ({ id: value, name: value, checked: value < 'a' })),
})

test.each([
  [
    'every combination, the first spec changes slowest',
    [spec('1', 'AB'), spec('2', 'CDE'), spec('3', 'F')],
    ['1-A_2-C_3-F', '1-A_2-D_3-F', '1-A_2-E_3-F', '1-B_2-C_3-F', '1-B_2-D_3-F', '1-B_2-E_3-F'],
  ],
  [
    'ignores specs without selected values and empty rows',
    [spec('1', 'aBC'), spec('2', 'de'), { leaf: [] }, spec('4', 'Fg')],
    ['1-B_4-F', '1-C_4-F'],
  ],
  ['none without selected values', [spec('1', 'ab'), { leaf: [] }], []],
])('creates SKUs from the selected spec values: %s', (_, specs, specIds) => {
  expect(createSkus(specs).map((sku) => sku.specIds)).toEqual(specIds)
})

test('keeps the SKU of a combination of spec values if the order of the specs changes', () => {
  const [first, second] = createSkus([spec('1', 'AB'), spec('2', 'C')])
  const before = [
    { ...first!, id: '8', salesPrice: '5', stock: 3, unknown: 'sku' },
    { ...second!, id: '9', salesPrice: '6', stock: 4 },
  ]
  expect(createSkus([spec('1', 'AB'), spec('2', 'C')], before)).toEqual(before)
  expect(createSkus([spec('2', 'C'), spec('1', 'AD')], before)).toMatchObject([
    { id: '8', salesPrice: '5', stock: 3, unknown: 'sku', specIds: '2-C_1-A' },
    { salesPrice: '', stock: '', specIds: '2-C_1-D' },
  ])
})

test('creates new SKUs with the names of their specs and without prices', () => {
  expect(createSkus([spec('1', 'A')])).toEqual([
    {
      specs: [{ specId: '1', specName: 'name of 1', specValueId: 'A', specValueName: 'A' }],
      specIds: '1-A',
      ...{ salesPrice: '', costPrice: '', marketPrice: '', stock: '', volume: '' },
      ...{ enable: '1', picUrl: '', picUrls: [] },
    },
  ])
})

import { expect, test } from 'vitest'
import { copyFilledFieldsToAllRows } from './copyFilledFieldsToAllRows'
import type { LibrarySku } from './libraryGoods'

test.each([
  ['the prices alone', { salesPrice: '9', stock: '' }, { salesPrice: '9', stock: 3 }],
  ['the stocks alone', { salesPrice: '', stock: 0 }, { salesPrice: '5', stock: 0 }],
  ['both', { salesPrice: '9', stock: '1' }, { salesPrice: '9', stock: '1' }],
  ['nothing', { salesPrice: '', stock: '' }, { salesPrice: '5', stock: 3 }],
])('all rows are given %s', (_, typed, row) => {
  const rows: LibrarySku[] = [
    { salesPrice: '5', stock: 3, skuId: '1' },
    { salesPrice: '5', stock: 3, skuId: '2' },
  ]
  copyFilledFieldsToAllRows(rows, typed)
  expect(rows).toEqual([
    { ...row, skuId: '1' },
    { ...row, skuId: '2' },
  ])
})

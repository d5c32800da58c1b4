/*
 * Checks that typed values overwrite both rows of a price table in place, while empty ones leave
 * the rows' own values standing.
 */
import { expect, test } from 'vitest'
import { copyFilledFieldsToAllRows } from './copyFilledFieldsToAllRows'
import type { LibrarySku } from './libraryGoods'

// The number 0 in the second case counts as filled, so a stock of 0 replaces the 3.
test.each([
  ['only the prices', { salesPrice: '9', stock: '' }, { salesPrice: '9', stock: 3 }],
  ['only the stocks', { salesPrice: '', stock: 0 }, { salesPrice: '5', stock: 0 }],
  ['prices and stocks', { salesPrice: '9', stock: '1' }, { salesPrice: '9', stock: '1' }],
  ['no empty values', { salesPrice: '', stock: '' }, { salesPrice: '5', stock: 3 }],
])('copies the entered values to all rows of a price table: %s', (_, typed, row) => {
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

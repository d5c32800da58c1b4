/*
 * Checks that `subcategoryOptions` puts one "全部" entry first, whose `ids` joins the ids of all
 * entries.
 */
import { expect, test } from 'vitest'
import { subcategoryOptions } from './workOrderServices'

/**
 * Shares the category's id 1, so a supplied entry gives the same ids as an added one.
 */
const all = { id: '1', cate_name: '全部' }
const lowerCate = [
  { id: '2', cate_name: '空调' },
  { id: '3', cate_name: '冰箱' },
]

test.each([
  ['two subcategories', lowerCate, ['1,2,3', '2', '3']],
  ['an existing subcategory "全部" (all)', [all, ...lowerCate], ['1,2,3', '2', '3']],
  ['no subcategories', null, ['1']],
])('lists the subcategories of a service category with %s', (_, lower, ids) => {
  const parts = subcategoryOptions({ id: '1', cate_name: '家电维修', lowerCate: lower })
  expect(parts.map((part) => part.ids)).toEqual(ids)
  expect(parts[0]!.cate_name).toBe('全部')
})

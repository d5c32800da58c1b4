/*
 * Runs the search and the full load against a fake list of five rows in pages of two, so both must
 * go on to later pages.
 */
import { expect, test } from 'vitest'
import { loadWholeList, findInPagedList } from './pagedLists'

/** Simulates a paged list with five rows. Always returns two rows per page, whatever page size is requested. */
const load = async ({ current }: { current: number }) => {
  const rows = ['11', '12', '13', '14', '15'].map((id) => ({ id }))
  // Page 3 is `slice(4, 6)`, which leaves only '15'.
  return { code: 0, data: { records: rows.slice(2 * (current - 1), 2 * current), total: rows.length } }
}

// '1' begins every id, so a prefix match would wrongly find a row.
test.each([
  ['12', { id: '12' }],
  ['15', { id: '15' }],
  ['1', null],
  [undefined, null],
])('searches a paged list for a row with exactly the id %s', async (id, found) => {
  expect(await findInPagedList(id, load)).toEqual(found)
})

test.each<[string, typeof load]>([
  ['with a total', load],
  [
    'that repeats its last page for higher page numbers',
    async ({ current }) => {
      const { code, data } = await load({ current: Math.min(current, 3) })
      const records = data.records.map((row) => ({ ...row, picture: `/1.png?sign=${current}` }))
      // The infinite total never ends the loop. Page 4 repeats the ids of page 3, and that must.
      return { code, data: { records, total: Infinity } }
    },
  ],
])('loads all pages of a list %s', async (_, load) => {
  expect((await loadWholeList(load)).map(({ id }) => id)).toEqual(['11', '12', '13', '14', '15'])
})

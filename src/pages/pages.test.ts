/*
 * Checks that the list of pages matches the page table, that the test folders match the areas, and
 * that addresses resolve to a route and its query.
 */
import { expect, test } from 'vitest'
import { resolveRoute } from '@/platform/router/address'
import { allPages } from '.'
import { pageTable } from './table'

test('the page table contains every page once and begins with the workbench', () => {
  // The table nests package, area and path, so two levels of flattening leave one entry per path.
  const paths = Object.values(pageTable).flatMap((areas) => Object.values(areas).flatMap(Object.keys))
  expect(allPages()).toHaveLength(paths.length)
  expect(allPages()[0]).toEqual({ route: 'pages/home/index', area: 'shell', isTab: true })
})

test('every area with pages has a file `pages.test.ts`', () => {
  // The second-last segment is the folder: `/src/areas/goods/routes.ts` gives `goods`.
  const areasWith = (files: object) => Object.keys(files).map((file) => file.split('/').at(-2))
  expect(areasWith(import.meta.glob('/tests/*/pages.test.ts'))).toEqual(
    areasWith(import.meta.glob('/src/areas/*/routes.ts')),
  )
})

// Relative addresses start from the current page's folder, so `../user/about` leaves
// `lianYInShop`.
test.each([
  [
    '/adminPackage/pages/mall/order/detail?id=1&name=%E4%BA%8C',
    'adminPackage/pages/mall/order/detail',
    { id: '1', name: '二' },
  ],
  ['./explainPage', 'adminPackage/pages/lianYInShop/explainPage', {}],
  ['explainPage?a=/b', 'adminPackage/pages/lianYInShop/explainPage', { a: '/b' }],
  ['../user/about', 'adminPackage/pages/user/about', {}],
])('finds the page for the address %s', (target, route, query) =>
  expect(resolveRoute(target, 'adminPackage/pages/lianYInShop/index')).toEqual({ route, query }),
)

// Case counts, and `constructor`, which plain objects inherit, must not pass as a page.
test.each([
  '/pages/index/index',
  '/adminpackage/pages/user/about',
  '/',
  '',
  '../../../../..',
  '/constructor',
])('finds no page for the address %j', (target) =>
  expect(resolveRoute(target, 'adminPackage/pages/lianYInShop/index')).toBeUndefined(),
)

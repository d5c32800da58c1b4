import { expect, test } from 'vitest'
import { resolveRoute } from '@/platform/router/address'
import { appSettings, routeTableEntries, routeTableEntry, windowOptions } from '.'
import { pageTable } from './table'

test('the page table contains every page once and begins with the workbench', () => {
  const packages = [pageTable.pages, ...Object.values(pageTable.subPackages)]
  const paths = packages.flatMap((areas) => Object.values(areas).flatMap(Object.keys))
  expect(appSettings.pages).toHaveLength(paths.length)
  expect(appSettings.pages[0]).toBe('pages/home/index')
})

test('only tab pages close the app when the user presses the back button', () => {
  const flagged = (flag: 'isQuit' | 'isTabBar' | 'isNative') =>
    routeTableEntries()
      .filter((entry) => entry.meta[flag])
      .map((entry) => entry.path)
  expect(flagged('isQuit')).toEqual(['/pages/home/index', '/pages/user/user'])
  expect(flagged('isTabBar')).toEqual(flagged('isQuit'))
  expect(flagged('isNative')).toEqual(['/pages/public/webview/webview'])
})

test('combines the default window options with the options of a page', () => {
  expect(windowOptions('healthPackage/pages/addProfile/step')).toEqual({
    navigationBarTitleText: '步骤',
    navigationBarTextStyle: 'white',
    navigationStyle: 'custom',
    navigationBarBackgroundColor: '#0081ff',
  })
  expect(routeTableEntry('timPackage/pages/TUI-Group/TUI-Group-Profile/TUI-Group-Profile').window).toEqual({
    enablePullDownRefresh: false,
    navigationBarTitleText: '',
  })
})

test('every area with pages has a test that opens all its pages', () => {
  const areasWith = (files: object) => Object.keys(files).map((file) => file.split('/').at(-2))
  expect(areasWith(import.meta.glob('/tests/*/pages.test.ts'))).toEqual(
    areasWith(import.meta.glob('/src/areas/*/routes.ts')),
  )
})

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

import adminPackage from './adminPackage'
import assetPackage from './assetPackage'
import businessPackage from './businessPackage'
import type { Area, PackagePages, WindowOptions } from './definePages'
import devicePackage from './devicePackage'
import findPackage from './findPackage'
import healthPackage from './healthPackage'
import iotChargingPilePackage from './iotChargingPilePackage'
import main from './main'
import microClass from './microClass'
import timPackage from './timPackage'
import workOrderPackage from './workOrderPackage'

export type { Area, WindowOptions } from './definePages'

const subPackages = {
  businessPackage,
  adminPackage,
  microClass,
  assetPackage,
  timPackage,
  devicePackage,
  workOrderPackage,
  iotChargingPilePackage,
  findPackage,
  healthPackage,
}

type Paths<Pages, In extends Area> = {
  [A in keyof Pages & In]: keyof Pages[A] & string
}[keyof Pages & In]

type SubPackages = typeof subPackages

/** Routes of an area. */
export type RouteOf<In extends Area> =
  | Paths<typeof main, In>
  | { [Root in keyof SubPackages]: `${Root}/${Paths<SubPackages[Root], In>}` }[keyof SubPackages]

/** Route of a page. Some routes are misspelled, but can't be corrected, because the back end sends them. */
export type Route = RouteOf<Area>

/** All pages of the app, the tabs of the bottom bar and the default window options. */
export const pageTable = {
  pages: main,
  subPackages,
  tabBar: {
    list: [
      { pagePath: 'pages/home/index', text: '工作台' },
      { pagePath: 'pages/user/user', text: '我的店铺' },
    ],
  },
  globalStyle: {
    navigationBarBackgroundColor: '#0081ff',
    navigationBarTitleText: 'Tarvelox商家',
    navigationStyle: 'custom',
    navigationBarTextStyle: 'black',
  },
  nativePages: ['pages/public/webview/webview'],
} satisfies {
  pages: PackagePages
  subPackages: Record<string, PackagePages>
  tabBar: { list: { pagePath: Route; text: string }[] }
  globalStyle: WindowOptions
  nativePages: Route[]
}

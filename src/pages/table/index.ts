import adminPackage from './adminPackage'
import assetPackage from './assetPackage'
import businessPackage from './businessPackage'
import type { Area } from './definePages'
import devicePackage from './devicePackage'
import findPackage from './findPackage'
import healthPackage from './healthPackage'
import iotChargingPilePackage from './iotChargingPilePackage'
import main from './main'
import microClass from './microClass'
import timPackage from './timPackage'
import workOrderPackage from './workOrderPackage'

export type { Area, PageOptions } from './definePages'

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

/** The pages of each package, by business area. Routes begin with the package's name, except those in `main`. */
export const pageTable = { '': main, ...subPackages }

/** Business areas. Each has a folder in `src/areas`. */
export type Area =
  | 'shell'
  | 'goods'
  | 'orders'
  | 'counter'
  | 'customers'
  | 'marketing'
  | 'shop'
  | 'onboarding'
  | 'appointments'
  | 'workOrders'
  | 'health'
  | 'courses'
  | 'community'
  | 'finance'
  | 'lease'
  | 'charging'
  | 'messaging'

export interface PageOptions {
  /** Whether the page is a tab of the bottom bar. On such a page, the phone's back button closes the app. */
  isTab?: true
  /** Whether the page needs no account: the forms to apply for an account, and the web pages that these forms show. */
  isOpenToGuests?: true
}

export type PackagePages = Partial<Record<Area, Record<`pages/${string}`, PageOptions>>>

/** Defines the pages of a package, e.g. `adminPackage`, grouped by business area. */
export const definePages = <const Pages extends PackagePages>(pages: Pages): Pages => pages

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

export interface WindowOptions {
  navigationBarTitleText?: string
  navigationStyle?: 'custom'
  navigationBarTextStyle?: 'black' | 'white'
  navigationBarBackgroundColor?: `#${string}`
  enablePullDownRefresh?: boolean
  /** The page table contains this option, but the app ignores it. */
  bounce?: 'none'
  /** The page table contains this option, but the app ignores it. */
  softinputMode?: 'adjustResize'
}

export type PackagePages = Partial<Record<Area, Record<`pages/${string}`, WindowOptions>>>

/** Defines the pages of a package, e.g. `adminPackage`, grouped by business area. */
export const definePages = <const Pages extends PackagePages>(pages: Pages): Pages => pages

/** The business areas; each has its folder under `src/areas`. */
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
  /** Phone only. */
  bounce?: 'none'
  /** Phone only. */
  softinputMode?: 'adjustResize'
}

export type PackagePages = Partial<Record<Area, Record<`pages/${string}`, WindowOptions>>>

/** The pages of one package by area, each with the window options that it sets itself. */
export const definePages = <const Pages extends PackagePages>(pages: Pages): Pages => pages

import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { config } from '@/config'

/** A marketing activity that offers one SKU on special terms. Amounts and numbers are stored as the user entered them. */
export interface Activity {
  /** Missing for new activities. */
  id?: string
  shopId: string
  shopInfo?: { name: string } | null
  name: string
  spuId: string
  spuName?: string
  skuId: string
  picUrl: string
  shareTitle: string
  /** Whether the activity is enabled. 0: no, 1: yes. */
  enable: string | number
  createTime?: string
  /** Label of the selected `enable` option. The app sends it for new activities, and the back end returns it unchanged. */
  $enable?: string
  $shopId?: string
}

/** Period of an activity. Times have the format "YYYY-MM-DD HH:mm:ss". */
export interface Period {
  validBeginTime: string
  validEndTime: string
  /** `[validBeginTime, validEndTime]` */
  validTime: string[]
}

/** Group buying: customers who buy together get a lower price. */
export interface Groupon extends Activity, Period {
  grouponPrice: string | number
  grouponNum: string | number
  /** Number of hours in which enough customers must join the group. */
  duration: string | number
  sort: string | number
  grouponRule: string
  launchNum?: number
}

/** Bargaining: friends of a customer lower the price step by step, down to a minimum. */
export interface Bargain extends Activity, Period {
  goodsSpu?: { name: string } | null
  bargainPrice: string | number
  cutMin: string | number
  cutMax: string | number
  /** Number of hours in which the customer must finish the bargain and buy the goods. */
  validHour: string | number
  /** Whether customers can lower their own price once. The other reductions come from their friends. "1": yes. */
  selfCut: string | number
  /** Whether customers can only buy at the lowest price. "1": yes. */
  floorBuy: string | number
  sort: string | number
  cutRule: string
  launchNum?: string | number
}

/** A flash sale: a small number of items at a low price. */
export interface Seckill extends Activity {
  seckillPrice: string | number
  limitNum: string | number
  eachLimitNum: string | number
  seckillNum?: number
}

/** Requests for one kind of marketing activity, e.g. flash sales. */
export interface ActivityApi<Kind extends Activity> {
  getPage: (
    params: Page & { descs?: 'create_time'; shopId?: string; name?: string },
  ) => Promise<ReplyEnvelope<PagedReply<Kind & { id: string }>>>
  /** Creates an activity, or replaces a stored one if the HTTP method is "put". */
  save: (data: Kind, method?: 'post' | 'put') => Promise<ReplyEnvelope>
}

const createActivityApi = <Kind extends Activity>(url: string, list: string): ActivityApi<Kind> => ({
  getPage: (params) => restRequest({ url: list, params }),
  save: (data, method = 'post') => restRequest({ url, method: method.toUpperCase(), data }),
})

export const grouponApi = createActivityApi<Groupon>('/mall/grouponinfo', config.endpoints.groupons)
export const bargainApi = createActivityApi<Bargain>('/mall/bargaininfo', config.endpoints.bargains)
export const seckillApi = createActivityApi<Seckill>('/mall/seckillinfo', config.endpoints.seckills)

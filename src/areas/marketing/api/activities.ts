import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { config } from '@/config'

/** One sku on special terms. Amounts and numbers are as typed. */
export interface Activity {
  /** New ones have none yet. */
  id?: string
  shopId: string
  shopInfo?: { name: string } | null
  name: string
  spuId: string
  spuName?: string
  skuId: string
  picUrl: string
  shareTitle: string
  /** 1 if it runs. */
  enable: string | number
  createTime?: string
  /** Come back with new ones as they were sent. */
  $enable?: string
  $shopId?: string
}

/** "YYYY-MM-DD HH:mm:ss" */
export interface Period {
  validBeginTime: string
  validEndTime: string
  /** The same two. */
  validTime: string[]
}

/** Group buying: a price for as many as buy together. */
export interface Groupon extends Activity, Period {
  grouponPrice: string | number
  grouponNum: string | number
  /** Hours in which a group must fill up. */
  duration: string | number
  sort: string | number
  grouponRule: string
  launchNum?: number
}

/** Bargaining: friends cut the price down to its floor. */
export interface Bargain extends Activity, Period {
  goodsSpu?: { name: string } | null
  bargainPrice: string | number
  cutMin: string | number
  cutMax: string | number
  /** Hours in which the buyer must come to a purchase. */
  validHour: string | number
  /** "1" lets the buyer cut once himself. */
  selfCut: string | number
  /** "1" sells at the floor price only. */
  floorBuy: string | number
  sort: string | number
  cutRule: string
  launchNum?: string | number
}

/** A flash sale: few at a low price. */
export interface Seckill extends Activity {
  seckillPrice: string | number
  limitNum: string | number
  eachLimitNum: string | number
  seckillNum?: number
}

/** A shop's activities of one kind. */
export interface ActivityApi<Kind extends Activity> {
  getPage: (
    params: Page & { descs?: 'create_time'; shopId?: string; name?: string },
  ) => Promise<ReplyEnvelope<PagedReply<Kind & { id: string }>>>
  /** Creates one, and with "put" takes the place of a stored one. */
  save: (data: Kind, method?: 'post' | 'put') => Promise<ReplyEnvelope>
}

const createActivityApi = <Kind extends Activity>(url: string, list: string): ActivityApi<Kind> => ({
  getPage: (params) => restRequest({ url: list, params }),
  save: (data, method = 'post') => restRequest({ url, method: method.toUpperCase(), data }),
})

export const grouponApi = createActivityApi<Groupon>('/mall/grouponinfo', config.endpoints.groupons)
export const bargainApi = createActivityApi<Bargain>('/mall/bargaininfo', config.endpoints.bargains)
export const seckillApi = createActivityApi<Seckill>('/mall/seckillinfo', config.endpoints.seckills)

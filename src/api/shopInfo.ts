import { path } from '@/common/query'
import { restRequest } from './clients/rest'
import type { Page, ReplyEnvelope } from './reply'

/** 1: supplier, 2: ordinary shop. */
export type ShopKind = 1 | 2

/** What the shop gets for its sales. 1: the price minus a fee, 2: the cost price. */
export type SettlementWay = 1 | 2

/**
 * When the shop gets its money. 1: the next day, 2: weekly, 3: monthly, 4: quarterly, 5: after each order, 6: after a custom
 * period, 7: twice a month.
 */
export type SettlementInterval = 1 | 2 | 3 | 4 | 5 | 6 | 7

/** Owner of the bank card. 1: company, 2: legal representative, 3: another person. */
export type BankCardType = '1' | '2' | '3'

/** Data of a shop. The back end sends some codes as numbers in one response and as text in another. */
export interface ShopInfo {
  id: string
  name: string
  detail?: string
  type?: ShopKind
  imgUrl?: string
  /** URL of the shop's picture in some responses, e.g. of `getAppList`. */
  url?: string
  /** Picture of the shop's own QR code. Missing if the shop has no QR code. */
  qrcode?: string
  phone?: string
  /** Login password of the shop's owner. */
  password?: string
  levelId?: string
  majorId?: string
  /** Ids of the shop's goods categories. */
  mainCategory?: string[]
  province?: string
  city?: string
  area?: string
  address?: string
  longitude?: string | number
  latitude?: string | number
  enterpriseId?: string
  shopIndustry?: string
  enable?: '0' | '1'

  /** Number of points below which the shop gets a warning. Only used if `isWarn` is "1". */
  pointsWarn?: number
  isWarn?: '0' | '1'

  settlementWay?: SettlementWay
  settlementInterval?: SettlementInterval
  bankCardType?: BankCardType
  settlementAccountMan?: string
  settlementAccount?: string
  settlementBank?: string
  settlementBankCode?: string
  settlementBankArea?: string
  branchName?: string
  /** Number of the bank branch, unique among all banks. */
  branchCode?: string
  certType?: string
  certNo?: string
  /** Validity of the certificate. 1: unlimited, 0: until `certEndDate`. */
  certValidityType?: '0' | '1'
  /** Date in the format "20261223". */
  certBeginDate?: string
  certEndDate?: string
  checkAccountMan?: string
  checkAccountPhone?: string
}

export const getObj = (id: string): Promise<ReplyEnvelope<ShopInfo>> =>
  restRequest({ url: path`/mall/shopinfo/${id}` })

export const getShopInfo = getObj

export const shopInfoGet = getObj

/**
 * Loads the shops. To load all shops of the tenant even if one of them is selected, pass empty `shopId` and `shop-id` headers.
 */
export const getShopinfoList = (header?: { shopId: ''; 'shop-id': '' }): Promise<ReplyEnvelope<ShopInfo[]>> =>
  restRequest({ url: '/mall/shopinfo/list', header })

/** Loads the shops that the user can select. */
export const getAppList = (data: Page & { name?: string }): Promise<ReplyEnvelope<ShopInfo[]>> =>
  restRequest({ url: '/mall/shopinfo/appList', data })

/** Loads the shops to which the user is assigned. */
export const getShopuserGetShopInfos = (): Promise<
  ReplyEnvelope<Pick<ShopInfo, 'id' | 'name' | 'url' | 'imgUrl'>[] | null>
> =>
  restRequest({
    url: '/upms/shopuser/getShopInfos',
  })

/** Loads the shop levels (店铺等级) from which a shop selects its own. */
export const shopList = (): Promise<ReplyEnvelope<{ id: string; levelName: string }[]>> =>
  restRequest({ url: '/mall/shoplevel/list' })

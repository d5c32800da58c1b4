import { path } from '@/common/query'
import { restRequest } from './clients/rest'
import type { Page, ReplyEnvelope } from './reply'

/** 1 a supplier, 2 an ordinary shop. */
export type ShopKind = 1 | 2

/** 1 after the fee is deducted, 2 at cost price. */
export type SettlementWay = 1 | 2

/** 1 the next day, 2 weekly, 7 half-monthly, 3 monthly, 4 quarterly, 5 order by order, 6 a period of the shop's own. */
export type SettlementInterval = 1 | 2 | 3 | 4 | 5 | 6 | 7

/** 1 a company's, 2 the legal person's, 3 another person's. */
export type BankCardType = '1' | '2' | '3'

/** The back end gives some codes as numbers at one place and as texts at another. */
export interface ShopInfo {
  id: string
  name: string
  detail?: string
  type?: ShopKind
  imgUrl?: string
  /** The same picture, in `getAppList`. */
  url?: string
  /** A picture of the shop's code, if it has one of its own. */
  qrcode?: string
  phone?: string
  /** That of the shop's account. */
  password?: string
  levelId?: string
  majorId?: string
  /** Ids of goods categories, like `majorId`. */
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

  /** Below so many points the shop is warned, if `isWarn` says so. */
  pointsWarn?: number
  isWarn?: '0' | '1'

  settlementWay?: SettlementWay
  settlementInterval?: SettlementInterval
  bankCardType?: BankCardType
  settlementAccountMan?: string
  settlementAccount?: string
  settlementBank?: string
  /** The bank's `id`. */
  settlementBankCode?: string
  settlementBankArea?: string
  branchName?: string
  /** The branch's number among all banks. */
  branchCode?: string
  certType?: string
  certNo?: string
  /** 1 for good, 0 until `certEndDate`. */
  certValidityType?: '0' | '1'
  /** As in "20261223". */
  certBeginDate?: string
  certEndDate?: string
  checkAccountMan?: string
  checkAccountPhone?: string
}

export const getObj = (id: string): Promise<ReplyEnvelope<ShopInfo>> =>
  restRequest({ url: path`/mall/shopinfo/${id}` })

export const getShopInfo = getObj

export const shopInfoGet = getObj

/** With the headers `shopId` and `shop-id` empty, those of the whole tenant whatever the current shop. */
export const getShopinfoList = (header?: { shopId: ''; 'shop-id': '' }): Promise<ReplyEnvelope<ShopInfo[]>> =>
  restRequest({ url: '/mall/shopinfo/list', header })

/** The shops that the user may choose from. */
export const getAppList = (data: Page & { name?: string }): Promise<ReplyEnvelope<ShopInfo[]>> =>
  restRequest({ url: '/mall/shopinfo/appList', data })

/** The shops that the user is bound to. */
export const getShopuserGetShopInfos = (): Promise<
  ReplyEnvelope<Pick<ShopInfo, 'id' | 'name' | 'url' | 'imgUrl'>[] | null>
> =>
  restRequest({
    url: '/upms/shopuser/getShopInfos',
  })

/** The levels that a shop can have. */
export const shopList = (): Promise<ReplyEnvelope<{ id: string; levelName: string }[]>> =>
  restRequest({ url: '/mall/shoplevel/list' })

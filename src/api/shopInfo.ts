import type { OrderInfo, OrderItem } from '@/areas/orders/records/orderInfo'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import { shownShopId } from './chosenShop'
import { restRequest } from './clients/rest'
import type { Page, PagedReply, ReplyEnvelope, ScriptReply } from './reply'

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

export const editShop = (data: ShopInfo) => restRequest({ url: '/mall/shopinfo', method: 'PUT', data })

/** Takes a ready query, which begins with "?", too. */
export const getPage = (
  params: (Partial<Page> & { descs?: 'create_time'; name?: string }) | string,
): Promise<ReplyEnvelope<PagedReply<ShopInfo>>> => restRequest({ url: '/mall/shopinfo/page', params })

/** With the headers `shopId` and `shop-id` empty, those of the whole tenant whatever the current shop. */
export const getShopinfoList = (header?: { shopId: ''; 'shop-id': '' }): Promise<ReplyEnvelope<ShopInfo[]>> =>
  restRequest({ url: '/mall/shopinfo/list', header })

/** The shops that the user may choose from. */
export const getAppList = (data: Page & { name?: string }): Promise<ReplyEnvelope<ShopInfo[]>> =>
  restRequest({ url: '/mall/shopinfo/appList', data })

/** A shop of the platform, also one that the user has nothing to do with yet. */
type AnyShopOfPlatform = ShopInfo

/** For users who choose a shop to join. */
export const getAppListIg = (data: Page & { name: string }): Promise<ReplyEnvelope<AnyShopOfPlatform[]>> =>
  restRequest({ url: '/mall/shopinfo/ig/list', data })

/** The shops that the user is bound to. */
export const getShopuserGetShopInfos = (): Promise<
  ReplyEnvelope<Pick<ShopInfo, 'id' | 'name' | 'url' | 'imgUrl'>[] | null>
> =>
  restRequest({
    url: '/upms/shopuser/getShopInfos',
  })

export const shopEnable = (data: { id: string; enable: 0 | 1; levelId?: string }) =>
  restRequest({ url: '/mall/shopinfo/enable', method: 'PUT', data })

export const shopinfoPointsWarn = (data: Required<Pick<ShopInfo, 'id' | 'pointsWarn' | 'isWarn'>>) =>
  restRequest({ url: '/mall/shopinfo/points/warn', method: 'PUT', data })

/** Applies for another account to be paid to. */
export const postShopinfoSettlement = (data: ShopInfo) =>
  restRequest({ url: '/mall/shopinfo/settlement', method: 'PUT', data })

/** The address of a picture of the shop's code. Without `data` it stands in `msg`. */
export const getShopQrcode = (id: string): Promise<ReplyEnvelope<string | null>> =>
  restRequest({ url: path`/mall/shopinfo/getShopQrcode/${id}` })

/** The levels that a shop can have. */
export const shopList = (): Promise<ReplyEnvelope<{ id: string; levelName: string }[]>> =>
  restRequest({ url: '/mall/shoplevel/list' })

interface FirstLevelGoodsCategory {
  id: string
  name: string
}

export const categoryList = (): Promise<ReplyEnvelope<FirstLevelGoodsCategory[]>> =>
  restRequest({ url: '/mall/goodscategory/tree' })

/** The company that a shop belongs to. */
export interface Enterprise {
  id: string
  name?: string
  logo?: string
  /** 1 a general taxpayer, 2 a small one. */
  taxpayer?: 1 | 2
  licenseNo?: string
  /** In the record of a company that applied by itself this stands for `licenseNo`. */
  creditCode?: string
  /** A picture, like those of the identity card and `qualification`. */
  license?: string
  licenseBeginDate?: string
  licenseEndDate?: string
  legalPerson?: string
  legalPersonCardNo?: string
  legalPersonCardFront?: string
  legalPersonCardBack?: string
  areaInfo?: string
  /** Names, in place of `areaInfo`. */
  province?: string
  city?: string
  area?: string
  situation?: string
  /** In place of `situation`. */
  $local?: string
  address?: string
  companyIndustry?: string
  businessIntroduction?: string
  /** In place of `businessIntroduction`. */
  introduction?: string
  transactionAmount?: string
  factoryArea?: string
  employeeCount?: string
  qualification?: string
}

export const getfirm = (id: string): Promise<ReplyEnvelope<Enterprise>> =>
  restRequest({ url: path`/mall/enterprise/${id}` })

export interface Bank {
  id: string
  bankName: string
}

export const getMasterBankPage = (
  data: Page & { bankName: string },
): Promise<ReplyEnvelope<PagedReply<Bank>>> => restRequest({ url: '/payapi/upi/masterBank/page', data })

/** A branch of a bank; `bankName` is the branch's own name. */
type BankBranch = Pick<Bank, 'bankName'>

/** `hfBankCode` is the `id` of the bank whose branches are listed. */
export const getBankInfoPage = (
  data: Page & { bankName: string; hfBankCode?: string },
): Promise<ReplyEnvelope<PagedReply<BankBranch>>> =>
  restRequest({
    url: '/payapi/upi/bankInfo/page',
    data,
  })

export const getDistributionconfig = (): Promise<ReplyEnvelope<{ picUrls?: string[] | null }>> =>
  restRequest({ url: '/mall/distributionconfig' })

/** The platform's notices. */
export const getNoticePage = (
  data: Page,
): Promise<ReplyEnvelope<PagedReply<{ id: string; title: string }>>> =>
  restRequest({ url: '/mall/noticeInfo/page', data })

export interface BoundCustomer {
  id: string
  imgUrl?: string
  nickName?: string
  bindTime?: string
}

/** The customers bound to a user, who is named by the consumer account. */
export const getUserheadgroup = (
  data: Page & { headGrouper: string },
): Promise<ReplyEnvelope<PagedReply<BoundCustomer>>> => restRequest({ url: '/mall/userheadgroup/page', data })

/** Points that came into a shop's account or went out of it. */
export interface PointsShopRecord {
  businessType?: string
  changeType?: string
  amount?: number
  createTime?: string
  /** The back end spells it so. */
  headimgUr?: string
  nickName?: string
  userCode?: string
}

/** `waterType` asks for income with 1, for expenses with -1. Times are as in "2026-12-23 00:00:00". */
export const getPointsShopRecordPage = (
  data: Page & { shopId: string; waterType?: '1' | '-1'; startTime?: string; endTime?: string },
): Promise<ReplyEnvelope<PagedReply<PointsShopRecord>>> =>
  restRequest({ url: '/mall/pointsShopRecord/page', data })

/** Its items name their spec by its code. */
export interface CouponOrder extends OrderInfo {
  totalAmount?: Code | null
  listOrderItem?: (OrderItem & { skuCode?: string | null })[] | null
}

/** 3 is the kind of orders in which coupons are sold. */
export const getCouponOrder = (
  data: Page & { status: '' | 0 | 1 | 2 | 3 | 4; orderType: 3; orderNo?: string },
): Promise<ReplyEnvelope<PagedReply<CouponOrder>>> =>
  restRequest({ url: '/mall/orderinfo/page', data, shop: shownShopId })

/** The script service's appointments and shift plans, which need no signature here. The caller names the tenant. */
export const getAppointmentList = <Row>(
  data: { method: string; tenant_id: string; page: number; limit: number } & Readonly<
    Record<string, string | number | undefined>
  >,
): Promise<ScriptReply<{ list: Row[]; count: number }>> =>
  restRequest<unknown, ScriptReply<{ list: Row[]; count: number }>>({ url: '/php/router/admin', data })

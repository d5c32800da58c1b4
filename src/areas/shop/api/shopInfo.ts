import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { ShopInfo } from '@/api/shopInfo'
import { path } from '@/common/query'

export const editShop = (data: ShopInfo) => restRequest({ url: '/mall/shopinfo', method: 'PUT', data })

/** A shop of the platform, also one that the user has nothing to do with yet. */
type AnyShopOfPlatform = ShopInfo

/** For users who choose a shop to join. */
export const getAppListIg = (data: Page & { name: string }): Promise<ReplyEnvelope<AnyShopOfPlatform[]>> =>
  restRequest({ url: '/mall/shopinfo/ig/list', data })

/** Applies for another account to be paid to. */
export const postShopinfoSettlement = (data: ShopInfo) =>
  restRequest({ url: '/mall/shopinfo/settlement', method: 'PUT', data })

/** The address of a picture of the shop's code. Without `data` it stands in `msg`. */
export const getShopQrcode = (id: string): Promise<ReplyEnvelope<string | null>> =>
  restRequest({ url: path`/mall/shopinfo/getShopQrcode/${id}` })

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

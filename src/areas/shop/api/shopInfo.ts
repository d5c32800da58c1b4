import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { ShopInfo } from '@/api/shopInfo'
import { path } from '@/common/query'

export const editShop = (data: ShopInfo) => restRequest({ url: '/mall/shopinfo', method: 'PUT', data })

/** Any shop of the platform, including shops in which the user doesn't work. */
type AnyShopOfPlatform = ShopInfo

/** Loads shops of the whole platform by name, so that a shop can find a partner with which it accepts each other's cards. */
export const getAppListIg = (data: Page & { name: string }): Promise<ReplyEnvelope<AnyShopOfPlatform[]>> =>
  restRequest({ url: '/mall/shopinfo/ig/list', data })

/** Applies for a change of the shop's settlement account. */
export const postShopinfoSettlement = (data: ShopInfo) =>
  restRequest({ url: '/mall/shopinfo/settlement', method: 'PUT', data })

/** Loads the address of a picture with the shop's QR code. If `data` is empty, the address is in `msg`. */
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
  /** 1: general taxpayer, 2: small-scale taxpayer. */
  taxpayer?: 1 | 2
  licenseNo?: string
  /** Registration number of a company that has applied for a shop in the app. Other companies have `licenseNo` instead. */
  creditCode?: string
  /** Address of a picture. `qualification` and the fields for the identity card contain such addresses, too. */
  license?: string
  licenseBeginDate?: string
  licenseEndDate?: string
  legalPerson?: string
  legalPersonCardNo?: string
  legalPersonCardFront?: string
  legalPersonCardBack?: string
  areaInfo?: string
  /** Name of the province. Some records have `province`, `city` and `area` instead of `areaInfo`. */
  province?: string
  city?: string
  area?: string
  situation?: string
  /** Name of the place on the map. Some records have this field instead of `situation`. */
  $local?: string
  address?: string
  companyIndustry?: string
  businessIntroduction?: string
  /** Description of the company. Some records have this field instead of `businessIntroduction`. */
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

/** A branch of a bank. `bankName` is the name of the branch. */
type BankBranch = Pick<Bank, 'bankName'>

/** Loads the branches of a bank. `hfBankCode` is the `id` of the bank. */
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

/** Loads the customers assigned to a user. `headGrouper` is the id of the user's consumer account (the account as a customer). */
export const getUserheadgroup = (
  data: Page & { headGrouper: string },
): Promise<ReplyEnvelope<PagedReply<BoundCustomer>>> => restRequest({ url: '/mall/userheadgroup/page', data })

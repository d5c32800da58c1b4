import type { SettlementWay, ShopKind } from '@/api/shopInfo'
import type { FieldErrors } from '@/common/fieldErrors'
import { isBankAccountNumber, validateMobile } from '@/common/texts'
import { config } from '@/config'
import { validateRequired } from './validateRequired'

/** The shop that a company applies for, with the account that it is paid to and the one that signs in. */
export const newCompanyShopApplication = () => ({
  tenantId: config.tenant_id,
  enterpriseId: '',
  $local: '',
  $area: '',
  imgUrl: '',
  name: '',
  detail: '',
  type: 1,
  /** The back end reads the shop's kind here, not in `type`. */
  taxpayer: 1 as ShopKind,
  levelId: '',
  mainCategory: [] as string[],
  settlementInterval: '' as number | '',
  settlementWay: '' as SettlementWay | '',
  checkAccountMan: '',
  phone: '',
  /** What kind of account it is. It goes along once the user has chosen it. */
  legalCertValidityType: undefined as number | undefined,
  settlementBank: '',
  settlementBranchBank: '',
  settlementAccountMan: '',
  settlementAccount: '',
  userUsername: '',
  userPassword: '',
  userPhone: '',
})

export type CompanyShopApplication = ReturnType<typeof newCompanyShopApplication>

export const validateCompanyShopApplication = (shop: CompanyShopApplication): FieldErrors => ({
  ...validateRequired(shop, {
    name: '请输入店铺名称',
    detail: '请输入店铺介绍',
    checkAccountMan: '请输入财务联系人',
    phone: '请输入财务联系方式',
    settlementBank: '请输入开户银行',
    settlementBranchBank: '请输入所在支行',
    settlementAccountMan: '请输入开户人姓名',
  }),
  settlementAccount: !isBankAccountNumber(shop.settlementAccount) && '请输入开户银行账户',
  ...validateRequired(shop, { userUsername: '请输入登录账号', userPassword: '请输入登录密码' }),
  userPhone: !validateMobile(shop.userPhone) && '请输入手机号',
})

/** Applications count them so; the record of a shop has other codes for the same. */
export const settlementIntervals = [
  'T+1',
  '周结',
  '半月结',
  '月结',
  '季度结',
  '个人结算(按单笔订单)',
  '自定义周期',
].map((name, at) => ({ id: at + 1, name }))

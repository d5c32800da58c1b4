import type { SettlementWay, ShopKind } from '@/api/shopInfo'
import type { FieldErrors } from '@/common/fieldErrors'
import { isBankAccountNumber, validateMobile } from '@/common/texts'
import { config } from '@/config'
import { validateRequired } from './validateRequired'

/** Creates an empty application for a company's shop, with the settlement account and the login. */
export const newCompanyShopApplication = () => ({
  tenantId: config.tenant_id,
  enterpriseId: '',
  $local: '',
  $area: '',
  imgUrl: '',
  name: '',
  detail: '',
  type: 1,
  /** Kind of shop. The back end reads the kind from this field instead of `type`. */
  taxpayer: 1 as ShopKind,
  levelId: '',
  mainCategory: [] as string[],
  settlementInterval: '' as number | '',
  settlementWay: '' as SettlementWay | '',
  checkAccountMan: '',
  phone: '',
  /** Type of the settlement account. The back end expects the type in this field, despite the field's name. */
  legalCertValidityType: 1,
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
  settlementAccount:
    !isBankAccountNumber(shop.settlementAccount) &&
    (shop.settlementAccount ? '开户银行账户应为8至30位数字' : '请输入开户银行账户'),
  ...validateRequired(shop, { userUsername: '请输入登录账号', userPassword: '请输入登录密码' }),
  userPhone: !validateMobile(shop.userPhone) && '请输入手机号',
})

/** Settlement intervals with their codes in applications. Shop records use other codes. */
export const settlementIntervals = [
  'T+1',
  '周结',
  '半月结',
  '月结',
  '季度结',
  '个人结算(按单笔订单)',
  '自定义周期',
].map((name, at) => ({ id: at + 1, name }))

import type { ShopInfo } from '@/api/shopInfo'
import type { DictEntry } from '@/areas/shell/api/upms'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import {
  hasValidIdentityChecksum,
  isBankAccountNumber,
  isBankCardNumber,
  validateMobile,
  withoutSpaces,
} from '@/common/texts'
import type { Bank } from '../api/shopInfo'

/**
 * Shop record with its settlement account. Fields with "$" contain names, e.g. of the bank. They are sent together with the
 * account.
 */
export interface SettlementAccount extends ShopInfo {
  $bankName?: string
  $branchName?: string
  $cartType?: string
}

/**
 * Rules for merging the user's changes with those of colleagues. All fields of the account are taken from the same person, so
 * that an account number is never combined with the wrong bank.
 */
export const accountRules: MergeRules = {
  together: [
    [
      ...['settlementAccountMan', 'settlementAccount', 'settlementBankCode', '$bankName', 'bankCardType'],
      ...['branchName', '$branchName', 'branchCode'],
      ...['certType', 'certNo', 'certValidityType', 'certBeginDate', 'certEndDate'],
    ],
  ],
}

/** Removes the spaces from a stored account number, because the form adds spaces itself. */
export const withoutSpacesInAccountNumber = (account: SettlementAccount): SettlementAccount => ({
  ...account,
  settlementAccount: withoutSpaces(account.settlementAccount),
})

/** Sets the bank. If the bank has changed, clears the branch, because each bank has its own branches. */
export function setBank(account: SettlementAccount, { id, bankName }: Bank): void {
  if (!is(account.settlementBankCode, id))
    Object.assign(account, { branchName: '', $branchName: '', branchCode: '' })
  Object.assign(account, { settlementBankCode: id, $bankName: bankName })
}

/** Sets the branch. If the branch has changed, clears the branch number, which the user has to enter again. */
export function setBranch(account: SettlementAccount, { bankName }: Pick<Bank, 'bankName'>): void {
  if (account.branchName !== bankName) account.branchCode = ''
  Object.assign(account, { branchName: bankName, $branchName: bankName })
}

export const isCorporateAccount = ({ bankCardType }: ShopInfo): boolean => is(bankCardType, 1)

/** Whether the identity document of the account holder expires. */
export const hasCertificateEndDate = ({ certValidityType }: ShopInfo): boolean => is(certValidityType, 0)

/** Returns the errors of the settlement account. Only the fields shown for this type of account are checked. */
export const validateSettlementAccount = (
  account: ShopInfo,
  certTypes?: readonly DictEntry[],
): FieldErrors => ({
  settlementAccountMan: !account.settlementAccountMan && '请输入开户人',
  settlementAccount: accountNumberError(account),
  settlementBankCode: !account.settlementBankCode && '请选择银行',
  checkAccountPhone: phoneError(account.checkAccountPhone),
  ...(isCorporateAccount(account) ? validateBranch(account) : validateCertificate(account, certTypes)),
})

function accountNumberError(account: ShopInfo) {
  const { settlementAccount: number } = account
  if (!number) return '请输入结算账户'
  if (isCorporateAccount(account)) return !isBankAccountNumber(number) && '结算账户应为8至30位数字'
  return !isBankCardNumber(number) && '结算账户应为12至19位数字'
}

function certificateEndDateError({ certBeginDate, certEndDate }: ShopInfo) {
  if (!certEndDate) return '请选择持卡人证件有效期（截止）'
  return Number(certEndDate) <= Number(certBeginDate) && '证件有效期的截止日期应晚于起始日期'
}

function phoneError(phone: ShopInfo['checkAccountPhone']) {
  if (!phone) return '请输入对账联系人手机'
  return !validateMobile(phone) && '手机号码不正确'
}

const validateBranch = (account: ShopInfo) => ({
  branchName: !account.branchName && '请选择支行',
  branchCode: account.branchCode
    ? !/^\d{12}$/.test(account.branchCode) && '支行联行号应为12位数字'
    : '请输入支行银联号',
})

/**
 * Returns the error of the document number. Only the number of an identity card is checked by its checksum. `certTypes` contains
 * the names of the document types.
 */
function certificateNumberError({ certType, certNo }: ShopInfo, certTypes?: readonly DictEntry[]) {
  if (!certNo) return '请输入持卡人证件号码'
  const type = certTypes?.find(({ value }) => is(certType, value))
  return type?.label === '身份证' && !hasValidIdentityChecksum(certNo) && '身份证号码不正确'
}

const validateCertificate = (account: ShopInfo, certTypes?: readonly DictEntry[]) => ({
  certType: isEmpty(account.certType) && '请输入持卡人证件类型',
  certNo: certificateNumberError(account, certTypes),
  certValidityType: isEmpty(account.certValidityType) && '请选择持卡人证件有效期类型',
  certBeginDate: !account.certBeginDate && '请选择持卡人证件有效期（起始）',
  certEndDate: hasCertificateEndDate(account) && certificateEndDateError(account),
})

/** Adds the name of the identity document's type, which is looked up in `certTypes`. */
export function withCertificateTypeName(
  account: SettlementAccount,
  certTypes?: readonly DictEntry[],
): SettlementAccount {
  if (!certTypes) return account
  const type = certTypes.find(({ value }) => is(account.certType, value))
  return { ...account, $cartType: type?.label ?? account.certType }
}

/** Converts a date of the payment service, e.g. "20261223" → "2026-12-23". */
export const withDateDashes = (date: Code | null | undefined): string =>
  String(date ?? '').replace(/^(\d{4})(\d{2})(\d{2})$/, '$1-$2-$3')
export const withoutDateDashes = (day: string): string => day.replaceAll('-', '')

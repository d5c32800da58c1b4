/*
 * Replaces the settlement account of one shop. The handler finds the shop, checks the user's
 * permission and then the bank, account number and phone. The card type decides what follows: type
 * '1' has its bank branch checked, other types the holder's identity document. The shop is written
 * last, so a refused request leaves the old account in place.
 */
import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { bankList, branches } from './banks.ts'
import { canManageShop } from './canManageShop.ts'

/** Fields that the endpoint saves. The form sends the shop's whole record, but the other fields are ignored. */
const fields = [
  'settlementAccountMan',
  'settlementAccount',
  'settlementBankCode',
  'checkAccountPhone',
  'bankCardType',
  'branchName',
  'branchCode',
  'certType',
  'certNo',
  'certValidityType',
  'certBeginDate',
  'certEndDate',
] as const

type Account = { id: string } & Partial<Record<(typeof fields)[number], string | null>>

function checkBranch({ settlementBankCode, branchName, branchCode }: Account) {
  const branch = branches.find(({ bankName }) => bankName === branchName) ?? refuse('支行不存在')
  if (branch.hfBankCode !== settlementBankCode) refuse('支行不属于所选银行')
  if (!/^\d{12}$/.test(branchCode ?? '')) refuse('支行联行号应为12位数字')
}

function checkHolder({ certType, certNo, certValidityType, certBeginDate, certEndDate }: Account) {
  if (!certType || !certNo) refuse('持卡人证件信息不完整')
  if (!/^\d{8}$/.test(certBeginDate ?? '')) refuse('证件有效期格式不正确')
  // For validity type '1' the end date is neither required nor compared, but the start date has
  // been checked by now.
  if (certValidityType === '1') return
  if (!/^\d{8}$/.test(certEndDate ?? '')) refuse('证件有效期格式不正确')
  // Both dates are eight digits here, so comparing them as text gives their order: '20380612'
  // comes after '20180612'. Equal dates are refused.
  if (certEndDate! <= certBeginDate!) refuse('证件有效期的截止日期应晚于起始日期')
}

/** Endpoint for changing the settlement account. The local back end saves the change without a review. */
export const settlementAccountEndpoints: EndpointGroup = (api, { shops }) => {
  api.put<Account>('/mall/shopinfo/settlement', ({ user, body }) => {
    const { id } = shops.get(body.id)
    if (!canManageShop(user, { id })) refuse('没有更改结算账户的权限')
    const bank = bankList.find((one) => one.id === body.settlementBankCode) ?? refuse('银行不存在')
    if (!/^\d{8,30}$/.test(body.settlementAccount ?? '')) refuse('结算账户应为8至30位数字')
    if (!/^1[3-9]\d{9}$/.test(body.checkAccountPhone ?? '')) refuse('请输入正确的手机号码')
    if (body.bankCardType === '1') checkBranch(body)
    else checkHolder(body)
    const account = Object.fromEntries(fields.map((field) => [field, body[field]]))
    // The bank's name comes from the bank list and not from the request, so it matches the saved
    // code.
    shops.change({ ...account, id, settlementBank: bank.bankName })
  })
}

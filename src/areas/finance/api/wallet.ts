import type { ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { consumerAccount } from '@/store/records'
import { mallRequest } from './mall'

/** Where earnings are paid to. */
export interface BankCard {
  userId: string
  belongBank: string
  cardNum: string
  openAccountPlace: string
}

/** The mall knows by itself whose it is. */
export type StoredBankCard = Partial<BankCard> & { openAccountUser?: string | null }

export const getCashInfo = (data: { userId: string }): Promise<ReplyEnvelope<StoredBankCard | null>> =>
  mallRequest({ url: '/mallapi/user/bank/card', data })

/** Where the user's own earnings go. */
export async function getOwnBankCard() {
  const reply = await getCashInfo({ userId: consumerAccount().id ?? '' })
  return { ...reply, data: reply.data?.cardNum ? reply.data : null }
}

export const saveCashInfo = (data: BankCard): Promise<ReplyEnvelope<unknown>> =>
  mallRequest({ url: '/mallapi/user/bank/card', method: 'POST', data })

export interface RealNameRecord {
  realName: string
  idCard: string
}

/** Whether the user's name has been checked. */
export const getIdCardCheck = (): Promise<ReplyEnvelope<boolean>> =>
  mallRequest({ url: '/mallapi/userinfo/real/name/check' })

export const getIdCard = (): Promise<ReplyEnvelope<Partial<RealNameRecord> | null>> =>
  mallRequest({ url: '/mallapi/userinfo/real/name/authentication' })

export const saveIdCard = (data: RealNameRecord): Promise<ReplyEnvelope<unknown>> =>
  mallRequest({
    url: '/mallapi/userinfo/real/name/authentication',
    method: 'POST',
    data,
  })

export interface RechargeOption {
  id: string
  amount: Code
  giveIntegral?: Code | null
  giveAmount?: Code | null
}

export const getInvestList = (): Promise<ReplyEnvelope<RechargeOption[]>> =>
  mallRequest({ url: '/mallapi/invest/option/list' })

/** Money that the user adds to the balance of his own consumer account. */
export interface OwnBalanceRecharge {
  /** Empty for one of the options. */
  amount: number | string
  /** Empty for an amount of the user's own. */
  optionId: string
  /** 1 is WeChat, 2 Alipay. */
  paymentType: '1' | '2'
}

/** What `pay` hands to WeChat or Alipay. */
type UnpaidRecharge = unknown

/** Orders a recharge, which the user then pays. */
export const investRecharge = (order: OwnBalanceRecharge): Promise<ReplyEnvelope<UnpaidRecharge>> =>
  mallRequest({
    url: '/mallapi/invest/submit',
    method: 'POST',
    data: { fromSource: 'APP', tradeType: 'APP', ...order },
  })

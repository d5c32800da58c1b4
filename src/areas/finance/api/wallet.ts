import type { ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { consumerAccount } from '@/store/records'
import { mallRequest } from './mall'

/** Bank card to which earnings are paid. */
export interface BankCard {
  userId: string
  belongBank: string
  cardNum: string
  openAccountPlace: string
}

/** Bank card as the consumer mall returns it. The mall adds the name of the account holder. */
export type StoredBankCard = Partial<BankCard> & { openAccountUser?: string | null }

export const getCashInfo = (data: { userId: string }): Promise<ReplyEnvelope<StoredBankCard | null>> =>
  mallRequest({ url: '/mallapi/user/bank/card', data })

/** Loads the bank card to which the user's own earnings are paid. `data` is null if there is none. */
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

/** Loads whether the user's real name has been verified. */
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

/** Top-up of the balance of the user's own consumer account. */
export interface OwnBalanceRecharge {
  /** Entered amount. Empty if the user chose an offered amount. */
  amount: number | string
  /** Id of the offered amount. Empty if the user entered an amount. */
  optionId: string
  /** 1: WeChat, 2: Alipay. */
  paymentType: '1' | '2'
}

/** Payment data that `pay` passes on to WeChat or Alipay. */
type UnpaidRecharge = unknown

/** Creates a top-up order, which the user then has to pay. */
export const investRecharge = (order: OwnBalanceRecharge): Promise<ReplyEnvelope<UnpaidRecharge>> =>
  mallRequest({
    url: '/mallapi/invest/submit',
    method: 'POST',
    data: { fromSource: 'APP', tradeType: 'APP', ...order },
  })

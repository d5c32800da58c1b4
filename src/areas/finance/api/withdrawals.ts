import { walletRequest } from '@/api/clients/distribution'
import { ReplyError } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { formQueryText, path } from '@/common/query'
import { getFromDistributionService } from './distribution'
import type { DistributionPage } from './distribution'
import { requireConsumerAccountId } from './team'

const withdrawPaths = {
  CALC_WITHDRAW_FEE: '/front/withdraw/fee',
  GET_CASHOUT_RECORE: '/front/withdraw/requests',
  POST_CASHOUT: '/front/withdraw/request',
  GET_CASHOUT_RECORE_ADMIN: '/admin/withdraw/requests',
  GET_CASHOUT_EXAMIME_ADMIN: '/admin/withdraw/approve',
} as const

/** An income that can be paid out, and the order that brought it. */
export interface WithdrawableIncome {
  id: string
  value: Code
  orderId: string
  orderUid?: string
  orderUname?: string
  detail?: string
}

/** How many incomes a page of them holds. */
export const incomesPageSize = 20

export async function getWithdrawableIncomes(page: number) {
  // The service tells by the caller alone whose they are.
  requireConsumerAccountId()
  const query = formQueryText({ assetType: 2, page, pageSize: incomesPageSize })
  return getFromDistributionService<DistributionPage<WithdrawableIncome>>(
    `${withdrawPaths.POST_CASHOUT}?${query}`,
  )
}

/** Whether all of these can still be paid out: what was chosen a while ago may be on its way. Reads no further than they stand. */
export async function areIncomesWithdrawable(ids: readonly string[]): Promise<boolean> {
  const sought = new Set(ids)
  for (let first = 1; sought.size;) {
    const fewest = Math.ceil(sought.size / incomesPageSize)
    const pages = Array.from({ length: fewest }, (_, at) =>
      runWithoutErrorMessages(() => getWithdrawableIncomes(first + at)),
    )
    const answers = await Promise.all(pages)
    // Whoever asks for a payment has some: no list at all is no answer.
    if (first === 1 && !answers[0]!.data?.records) throw new ReplyError('')
    for (const { data } of answers) for (const { id } of data?.records ?? []) sought.delete(String(id))
    const isLast = answers.some(({ data }) => data?.end ?? (data?.records?.length ?? 0) < incomesPageSize)
    if (sought.size && isLast) return false
    first += fewest
  }
  return true
}

/** What is left of an amount, and the fee as a fraction of it. */
export interface WithdrawFee {
  finalResult?: Code
  fee?: Code
}

export const getWithdrawFee = (amount: number): Promise<{ data: WithdrawFee | null }> =>
  getFromDistributionService<WithdrawFee>(withdrawPaths.CALC_WITHDRAW_FEE + path`/2/${amount}`)

export interface WithdrawRequest {
  id: string
  uid?: string
  uname?: string
  value: Code
  /** In yuan. */
  fee?: Code
  /** The bank, and the card's number in brackets. */
  bankAccount?: string
  detail?: string
  /** 0 is waiting, 1 approved, 2 refused. */
  status: Code
  createdTime?: string
  /** Pictures that show that it was paid. */
  files?: string[] | null
  /** What the reviewer has to say. */
  approveMemo?: string
}

export const requestWithdrawal = (
  data: Required<Pick<WithdrawRequest, 'uid' | 'uname' | 'detail' | 'bankAccount'>> & { ids: string[] },
): Promise<unknown> => walletRequest(`/das${withdrawPaths.POST_CASHOUT}`, data)

export interface WithdrawRequestFilter {
  /** Empty for all. */
  status: '' | '0' | '1' | '2'
  page: number
}

const getRequestPage = (address: string, { status, page }: WithdrawRequestFilter) =>
  getFromDistributionService<DistributionPage<WithdrawRequest>>(
    `${address}?${formQueryText({ status, page, pageSize: 15 })}`,
  )

export const getUserWithdrawRequests = (userId: string, filter: WithdrawRequestFilter) =>
  getRequestPage(withdrawPaths.GET_CASHOUT_RECORE + path`/${userId}`, filter)

/** All that somebody has made, or those down to the one that is `untilId`, asked behind the user's back. */
export async function getWholeWithdrawHistory(
  userId: string,
  untilId: Code = '',
): Promise<WithdrawRequest[]> {
  const all: WithdrawRequest[] = []
  for (let page = 1; ; page++) {
    const { data } = await runWithoutErrorMessages(() =>
      getUserWithdrawRequests(userId, { status: '', page }),
    )
    const isKnown = ({ id }: WithdrawRequest) => all.some((one) => one.id === id)
    const added = (data?.records ?? []).filter((one) => !isKnown(one))
    all.push(...added)
    // Some services don't say where the list ends, and may have its last page once more behind it.
    if (!added.length || data?.end || added.some(({ id }) => is(id, untilId))) return all
  }
}

/** A request as it stands by now, if it is still there. */
export const reloadWithdrawRequest = async ({
  id,
  uid = '',
}: WithdrawRequest): Promise<WithdrawRequest | undefined> =>
  (await getWholeWithdrawHistory(uid, id)).find((one) => is(one.id, id))

/** Everybody's, for those who decide on them. */
export const getWithdrawRequestsOfAllUsers = (filter: WithdrawRequestFilter) =>
  getRequestPage(withdrawPaths.GET_CASHOUT_RECORE_ADMIN, filter)

export interface WithdrawApproval {
  id: string
  result: boolean
  memo: string
  /** It is paid outside of the app. */
  transferType: '1'
  files: string[]
}

export const reviewWithdrawRequest = (data: WithdrawApproval): Promise<unknown> =>
  walletRequest(`/das${withdrawPaths.GET_CASHOUT_EXAMIME_ADMIN}`, data)

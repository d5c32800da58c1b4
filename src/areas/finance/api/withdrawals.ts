import { walletRequest } from '@/api/clients/distribution'
import { ReplyError } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { accAdd } from '@/common/amounts'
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

/** Commission that can be withdrawn, and the order that earned it. */
export interface WithdrawableIncome {
  id: string
  value: Code
  orderId: string
  orderUid?: string
  orderUname?: string
  detail?: string
}

export const incomesPageSize = 20

export async function getWithdrawableIncomes(page: number) {
  // The back end finds the user's commissions by the consumer account, so the user must have one.
  requireConsumerAccountId()
  const query = formQueryText({ assetType: 2, page, pageSize: incomesPageSize })
  return getFromDistributionService<DistributionPage<WithdrawableIncome>>(
    `${withdrawPaths.POST_CASHOUT}?${query}`,
  )
}

/**
 * Returns the total of the commissions with these ids that can still be withdrawn. It changes if an order is refunded, or if another
 * request includes some of the commissions.
 */
export async function getWithdrawableTotal(ids: readonly string[]): Promise<number> {
  const sought = new Set(ids)
  let total = 0
  for (let first = 1; sought.size;) {
    const fewest = Math.ceil(sought.size / incomesPageSize)
    const pages = Array.from({ length: fewest }, (_, at) =>
      runWithoutErrorMessages(() => getWithdrawableIncomes(first + at)),
    )
    const answers = await Promise.all(pages)
    // A response without a list is an error. It doesn't mean that the commissions have already been withdrawn.
    if (first === 1 && !answers[0]!.data?.records) throw new ReplyError('')
    for (const { id, value } of answers.flatMap(({ data }) => data?.records ?? []))
      if (sought.delete(String(id))) total = accAdd(total, value)
    const isLast = answers.some(({ data }) => data?.end ?? (data?.records?.length ?? 0) < incomesPageSize)
    if (isLast) break
    first += fewest
  }
  return total
}

/** Fee for a withdrawal. `finalResult` is the amount after the fee, `fee` the fee as a fraction, e.g. 0.07. */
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
  /** Fee in yuan. */
  fee?: Code
  /** Name of the bank, followed by the card number in brackets. */
  bankAccount?: string
  detail?: string
  /** 0: pending, 1: approved, 2: refused. */
  status: Code
  createdTime?: string
  /** Addresses of pictures that prove the payment. */
  files?: string[] | null
  /** Note written by the reviewer. */
  approveMemo?: string
}

export const requestWithdrawal = (
  data: Required<Pick<WithdrawRequest, 'uid' | 'uname' | 'detail' | 'bankAccount'>> & { ids: string[] },
): Promise<unknown> => walletRequest(`/das${withdrawPaths.POST_CASHOUT}`, data)

export interface WithdrawRequestFilter {
  /** 0: pending, 1: approved, 2: refused, empty: all. */
  status: '' | '0' | '1' | '2'
  page: number
}

const getRequestPage = (address: string, { status, page }: WithdrawRequestFilter) =>
  getFromDistributionService<DistributionPage<WithdrawRequest>>(
    `${address}?${formQueryText({ status, page, pageSize: 15 })}`,
  )

export const getUserWithdrawRequests = (userId: string, filter: WithdrawRequestFilter) =>
  getRequestPage(withdrawPaths.GET_CASHOUT_RECORE + path`/${userId}`, filter)

/**
 * Loads all withdrawal requests of a user without showing errors. If `untilId` is given, stops as soon as the request with this
 * id is found.
 */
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
    // Some back ends don't mark the last page, and return it again and again. Stop if a page contains nothing new.
    if (!added.length || data?.end || added.some(({ id }) => is(id, untilId))) return all
  }
}

/** Loads the latest version of a withdrawal request. Returns undefined if the request no longer exists. */
export const reloadWithdrawRequest = async ({
  id,
  uid = '',
}: WithdrawRequest): Promise<WithdrawRequest | undefined> =>
  (await getWholeWithdrawHistory(uid, id)).find((one) => is(one.id, id))

export const getWithdrawRequestsOfAllUsers = (filter: WithdrawRequestFilter) =>
  getRequestPage(withdrawPaths.GET_CASHOUT_RECORE_ADMIN, filter)

export interface WithdrawApproval {
  id: string
  result: boolean
  memo: string
  /** Code for a payment made outside the app. */
  transferType: '1'
  files: string[]
}

export const reviewWithdrawRequest = (data: WithdrawApproval): Promise<unknown> =>
  walletRequest(`/das${withdrawPaths.GET_CASHOUT_EXAMIME_ADMIN}`, data)

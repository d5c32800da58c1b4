import { walletRequest } from '@/api/clients/distribution'
import { ReplyError } from '@/api/reply'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import { t } from '@/locales'
import { consumerAccount } from '@/store/records'
import { getFromDistributionService } from './distribution'
import type { DistributionPage } from './distribution'

/**
 * Returns the id of the user's consumer account (the account as a customer). Throws if the user has none, because agents are
 * stored under this id.
 */
export function requireConsumerAccountId(): string {
  const { id } = consumerAccount()
  if (!id) throw new ReplyError(t('user.noBind'))
  return id
}

/** Returns a user id for use in a path. The signed-in user is written as "me". */
export function userIdOrMe(userId?: string): string {
  const id = userId || requireConsumerAccountId()
  return id === consumerAccount().id ? 'me' : id
}

/** Level of an agent or an ordinary member. `type` is the code of the level. */
export interface AgentLevel {
  type: Code
  name: string
}

export interface AgentAndMemberLevels {
  agent?: AgentLevel[] | null
  member?: AgentLevel[] | null
}

export const getAgentAndMemberLevels = async (): Promise<{ data: AgentAndMemberLevels | null }> => ({
  data: await walletRequest<AgentAndMemberLevels | null>('/dis/setting/site/level'),
})

export interface Member {
  uid?: string
  name?: string
  avatar?: string
  level?: Code | null
}

/** Number of all orders, number of cancelled orders, and the amount paid for the orders that weren't cancelled. */
interface OrderCounts {
  created?: Code
  cancel?: Code
  amount?: Code
}

interface DownlineCounts {
  directAgentCnt?: Code
  directFansCnt?: Code
}

export interface AgentSummary {
  info?: Member | null
  order?: OrderCounts | null
  children?: DownlineCounts | null
  monthlyPerf?: { salesAmount?: Code; teamAmount?: Code } | null
  growthInfo?: { current?: Code; nextLevelGrowth?: Code; leftGrowth?: Code } | null
}

export const getOwnAgentSummary = async (): Promise<{ data: AgentSummary | null }> =>
  getFromDistributionService<AgentSummary>(`/agent/${userIdOrMe()}/summary`)

/** A person whom an agent has referred. */
export interface Downline {
  member_id?: string
  info?: {
    /** `time` is the time of joining in epoch seconds. Only set for ordinary members, not for agents. */
    member?: (Member & { time?: Code | null }) | null
    /** Day on which an agent joined, as text. */
    time?: string | null
  } | null
  order?: OrderCounts | null
  children?: DownlineCounts | null
}

/** Loads all people whom an agent has referred. The response isn't split into pages. */
async function getDownline(address: string) {
  const { data } = await getFromDistributionService<{ details?: Downline[] | null }>(address)
  return { data: { records: data?.details, end: true } }
}

export const getSubAgents = (userId?: string) => getDownline(path`/perf/${userIdOrMe(userId)}/agent`)

export const getReferredCustomers = (userId?: string) => getDownline(path`/perf/${userIdOrMe(userId)}/fans`)

export interface PerformanceItem {
  user?: { member?: Member | null; time?: string | null } | null
  performance?: { teamAmount?: Code | null } | null
}

/** Sales of the user and of each agent whom the user has referred. An agent's sales include those of the agent's own team. */
export interface TeamSales {
  self?: PerformanceItem | null
  details?: PerformanceItem[] | null
}

/** Loads the sales of the user's team in a month ("202612") or on a day ("20261224"). */
export const getTeamPerformance = (period: string): Promise<{ data: TeamSales | null }> =>
  getFromDistributionService<TeamSales>(path`/perf/me/stat/${period}`)

export interface SalesRecord {
  uid?: string
  uname?: string
  orderId: string
  orderPrice?: Code
  /** Name of the goods. */
  orderUname?: string
  updatedTime?: string
  status?: Code
}

export const getOwnSales = (period: string, page: number) =>
  getFromDistributionService<DistributionPage<SalesRecord>>(
    path`/front/points/me/details/${period}?page=${page}`,
  )

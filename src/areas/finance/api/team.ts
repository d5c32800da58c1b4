import { walletRequest } from '@/api/clients/distribution'
import { ReplyError } from '@/api/reply'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import { t } from '@/locales'
import { consumerAccount } from '@/store/records'
import { getFromDistributionService } from './distribution'
import type { DistributionPage } from './distribution'

/** The id of the user's consumer account. Without one the service doesn't know him. */
export function requireConsumerAccountId(): string {
  const { id } = consumerAccount()
  if (!id) throw new ReplyError(t('user.noBind'))
  return id
}

/** How a path names somebody: the user himself is "me". */
export function userIdOrMe(userId?: string): string {
  const id = userId || requireConsumerAccountId()
  return id === consumerAccount().id ? 'me' : id
}

/** A level by its number, which agents and plain members have of their own. */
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

/** Orders placed and cancelled, and what was paid for the others. */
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

/** Somebody whom an agent has brought. */
export interface Downline {
  member_id?: string
  info?: {
    /** For a fan with the second when he joined. */
    member?: (Member & { time?: Code | null }) | null
    /** For an agent the day when he joined, as a text. */
    time?: string | null
  } | null
  order?: OrderCounts | null
  children?: DownlineCounts | null
}

/** They come all at once. */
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

/** The user, and each of his agents. Whoever leads a team is there with all that it has sold. */
export interface TeamSales {
  self?: PerformanceItem | null
  details?: PerformanceItem[] | null
}

/** The sales of the user's team in a month ("202612") or on a day ("20261224"). */
export const getTeamPerformance = (period: string): Promise<{ data: TeamSales | null }> =>
  getFromDistributionService<TeamSales>(path`/perf/me/stat/${period}`)

export interface SalesRecord {
  uid?: string
  uname?: string
  orderId: string
  orderPrice?: Code
  /** The name of the goods. */
  orderUname?: string
  updatedTime?: string
  status?: Code
}

export const getOwnSales = (period: string, page: number) =>
  getFromDistributionService<DistributionPage<SalesRecord>>(
    path`/front/points/me/details/${period}?page=${page}`,
  )

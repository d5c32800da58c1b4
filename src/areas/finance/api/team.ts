import { walletRequest } from '@/api/clients/distribution'
import { Refused } from '@/api/reply'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import { t } from '@/locales'
import { userInfo } from '@/store/records'
import { getData } from './distribution'
import type { DistributionPage } from './distribution'

/** The id of the user's consumer account. Without one the service doesn't know him. */
export function accountId(): string {
  const { id } = userInfo()
  if (!id) throw new Refused(t('user.noBind'))
  return id
}

/** How a path names somebody: the user himself is "me". */
export function subject(userId?: string) {
  const id = userId || accountId()
  return id === userInfo().id ? 'me' : id
}

/** A level by its number, which agents and plain members have of their own. */
export interface AgentLevel {
  type: Code
  name: string
}

export interface SiteLevels {
  agent?: AgentLevel[] | null
  member?: AgentLevel[] | null
}

export const getSiteLevels = async () => ({
  data: await walletRequest<SiteLevels | null>('/dis/setting/site/level'),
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

interface BelowCounts {
  directAgentCnt?: Code
  directFansCnt?: Code
}

export interface AgentSummary {
  info?: Member | null
  order?: OrderCounts | null
  children?: BelowCounts | null
  monthlyPerf?: { salesAmount?: Code; teamAmount?: Code } | null
  growthInfo?: { current?: Code; nextLevelGrowth?: Code; leftGrowth?: Code } | null
}

export const getAgentSummary = async () => getData<AgentSummary>(`/agent/${subject()}/summary`)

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
  children?: BelowCounts | null
}

/** They come all at once. */
async function getDownline(address: string) {
  const { data } = await getData<{ details?: Downline[] | null }>(address)
  return { data: { records: data?.details, end: true } }
}

export const getSubAgents = (userId?: string) => getDownline(path`/perf/${subject(userId)}/agent`)

export const getFans = (userId?: string) => getDownline(path`/perf/${subject(userId)}/fans`)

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
export const getTeamPerformance = (period: string) => getData<TeamSales>(path`/perf/me/stat/${period}`)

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
  getData<DistributionPage<SalesRecord>>(path`/front/points/me/details/${period}?page=${page}`)

import { accAdd, accSub } from '@/common/amounts'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { AgentLevel, AgentSummary, AgentAndMemberLevels, TeamSales } from '../api/team'

/**
 * What somebody's level is called, and whether he is a plain member. Agents and members have levels of their own; who stands
 * in both lists has the agent's name and a member's rights.
 */
export function resolveLevel(
  level: Code | null | undefined,
  { agent, member }: AgentAndMemberLevels,
): { levelName: string; isMember: boolean } {
  if (!Number(level)) return { levelName: '', isMember: false }
  const entryOf = (levels: AgentLevel[] | null | undefined) => levels?.find(({ type }) => is(type, level!))
  const asMember = entryOf(member)
  return {
    levelName: entryOf(agent)?.name ?? asMember?.name ?? String(level),
    isMember: Boolean(asMember),
  }
}

/** What an agent's own level is called beside his sales: there the number 3 is another one than the text "3". */
export const agentLevelNameOrDefault = (
  level: Code | null | undefined,
  agents: AgentLevel[] | null | undefined,
): string => (Number(level) ? (agents?.find(({ type }) => type === level)?.name ?? '普通代理') : '')

/** What the user has sold himself, without his agents. Less than nothing says that the service has counted it so already. */
export function personalSales({ self, details }: TeamSales): number {
  const sold = accAdd(self?.performance?.teamAmount, 0)
  const own = (details ?? []).reduce((rest, { performance }) => accSub(rest, performance?.teamAmount), sold)
  return own < 0 ? sold : own
}

const toInteger = (value: Code | null | undefined) => Math.trunc(Number(value) || 0)

/** How far somebody has come on the way to the next level, in per cent. Above the last one there is no way to go. */
export function levelProgressPercent({
  current,
  nextLevelGrowth,
}: NonNullable<AgentSummary['growthInfo']>): number {
  const next = toInteger(nextLevelGrowth)
  return next ? Math.trunc((toInteger(current) / next) * 100) : 100
}

/** The orders that somebody has placed and not cancelled. */
export const countUncancelledOrders = (order: AgentSummary['order']): number =>
  (Number(order?.created) || 0) - (Number(order?.cancel) || 0)

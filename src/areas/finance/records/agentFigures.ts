import { accAdd, accSub } from '@/common/amounts'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { AgentLevel, AgentSummary, AgentAndMemberLevels, TeamSales } from '../api/team'

/** Returns the name of a level, and whether the level exists for ordinary members. */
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

/**
 * Returns the name of an agent's level, or a default name for an unknown level. The type must match exactly: the number 3 doesn't
 * match the text "3".
 */
export const agentLevelNameOrDefault = (
  level: Code | null | undefined,
  agents: AgentLevel[] | null | undefined,
): string => (Number(level) ? (agents?.find(({ type }) => type === level)?.name ?? '普通代理') : '')

/**
 * Returns the user's own sales: the team's sales minus those of the referred agents. If the subtraction gives a negative result,
 * the back end has already subtracted them, so its number is returned unchanged.
 */
export function personalSales({ self, details }: TeamSales): number {
  const sold = accAdd(self?.performance?.teamAmount, 0)
  const own = (details ?? []).reduce((rest, { performance }) => accSub(rest, performance?.teamAmount), sold)
  return own < 0 ? sold : own
}

const toInteger = (value: Code | null | undefined) => Math.trunc(Number(value) || 0)

/** Returns the progress towards the next level in percent. At the highest level, the result is 100. */
export function levelProgressPercent({
  current,
  nextLevelGrowth,
}: NonNullable<AgentSummary['growthInfo']>): number {
  const next = toInteger(nextLevelGrowth)
  return next ? Math.trunc((toInteger(current) / next) * 100) : 100
}

export const countUncancelledOrders = (order: AgentSummary['order']): number =>
  (Number(order?.created) || 0) - (Number(order?.cancel) || 0)

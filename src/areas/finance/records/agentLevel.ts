import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { AgentLevel } from '../api/team'

export const hasLevel = (level: Code | null | undefined): level is Code => !isEmpty(level) && !is(level, 0)

/** What agents call their own level. The number 2 is another one than the text "2". */
export const ownLevelName = (level: Code, levels: readonly AgentLevel[] | null | undefined) =>
  levels?.find(({ type }) => type === level)?.name ?? '普通代理'

import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'

export { getOrderStatusName } from './num'

/** Returns the level name for an agent whom another agent has referred. The app shows the lowest level for all these agents. */
export const getLevelName: (level: Code | null | undefined) => '初级代理' = () => '初级代理'

/** Names of commissions by type code. */
const rewardTypes: Partial<Record<string, string>> = { 0: '推荐奖', 12: '管理奖' }
export const getRewardTypeName = (type: Code | null | undefined): string =>
  rewardTypes[String(type)] ?? (isEmpty(type) ? '其他奖' : `其他奖[${type}]`)

import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'

export { getOrderStatusName } from './num'

/** Agents below another one are all shown at the first level, whatever number they have. */
export const getLevelName: (level: Code | null | undefined) => '初级代理' = () => '初级代理'

/** What an income is paid for. */
const rewardTypes: Partial<Record<string, string>> = { 0: '推荐奖', 12: '管理奖' }
export const getRewardTypeName = (type: Code | null | undefined): string =>
  rewardTypes[String(type)] ?? (isEmpty(type) ? '其他奖' : `其他奖[${type}]`)

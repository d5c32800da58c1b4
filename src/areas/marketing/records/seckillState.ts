import { isOn } from '@/common/codes'
import type { Seckill } from '../api/activities'

export const states = ['进行中', '未开始', '已结束'] as const

/**
 * Flash sales have no dates of their own: one runs from being started until its stock is sold or somebody closes it. A closed
 * one that has sold nothing is still to come.
 */
export function stateOf({ enable, seckillNum, limitNum }: Seckill): (typeof states)[number] {
  const sold = Number(seckillNum ?? 0)
  if (sold > 0 && sold >= Number(limitNum)) return '已结束'
  if (isOn(enable)) return '进行中'
  return sold > 0 ? '已结束' : '未开始'
}

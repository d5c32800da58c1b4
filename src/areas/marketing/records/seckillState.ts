import { isOn } from '@/common/codes'
import type { Seckill } from '../api/activities'

type SeckillFigures = Partial<Pick<Seckill, 'enable' | 'seckillNum' | 'limitNum'>>

export const seckillStates = ['进行中', '未开始', '已结束'] as const

/**
 * Returns the state of a flash sale. Flash sales have no dates: they run from when they are enabled until they are sold out or
 * disabled. A disabled sale without sold items hasn't started yet.
 */
export function seckillState({ enable, seckillNum, limitNum }: SeckillFigures): string {
  const [sold, limit] = [Number(seckillNum ?? 0), Number(limitNum ?? 0)]
  if (limit && sold >= limit) return '已结束'
  if (isOn(enable)) return '进行中'
  return sold ? '已结束' : '未开始'
}

/*
 * Binds the shared activity requests to the seckill type and path.
 */
import { listAt } from './activities'
import type { Seckill } from './activities'

export const { getPage, putObj } = listAt<Seckill>('/mall/seckillinfo')

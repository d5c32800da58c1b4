/*
 * Binds the shared activity requests to the bargain type and path.
 */
import { listAt } from './activities'
import type { Bargain } from './activities'

export const { getPage, putObj } = listAt<Bargain>('/mall/bargaininfo')

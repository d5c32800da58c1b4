/*
 * Binds the shared activity requests to the groupon type and path.
 */
import { listAt } from './activities'
import type { Groupon } from './activities'

export const { getPage, putObj } = listAt<Groupon>('/mall/grouponinfo')

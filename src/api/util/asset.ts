import { userInfo } from '@/store/records'
import { createRequestPHP } from './signed'

/** Always in the name of the user's consumer account. */
export const requestPHP = createRequestPHP({ user: () => userInfo().id })

import { getUser } from '@/store/service'
import { createScriptClient } from './client'

/** For posts and business cards; every answer is handed over, so callers test `code`. */
export const phpRequest = createScriptClient({ router: '/php/router/rest', user: getUser })

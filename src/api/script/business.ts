import { userInfo } from '@/store/records'
import { createScriptClient } from './client'

/** For electronic signing. */
export const phpRequest = createScriptClient({ router: '/php/router/rest', user: userInfo, codes: [0] })

import { userInfo } from '@/store/records'
import { createScriptClient } from './client'

/** For courses and examinations; -1 is an answer that has something to say. */
export const phpRequest = createScriptClient({
  router: '/php/router/service',
  namesMethodInAddress: true,
  user: userInfo,
  codes: [0, -1],
})

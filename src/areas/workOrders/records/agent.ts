import { is } from '@/common/codes'
import { getLoginAccessToken } from '@/store/service'

/** Whether the user leads a team of service workers. Some logins for work orders number agents as 5. */
export const isAgentOfWorkers = (): boolean => is(getLoginAccessToken()?.type, 4, 5)

import { is } from '@/common/codes'
import { getLoginAccessToken } from '@/store/service'

/** Whether the user is an agent, who leads a team of service workers. Agents have the user type 4 or 5. */
export const isAgentOfWorkers = (): boolean => is(getLoginAccessToken()?.type, 4, 5)

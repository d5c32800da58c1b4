import { is } from '@/common/codes'
import { getLoginAccessToken } from '@/store/service'

/**
 * Whether the user is an agent, who leads a team of service workers. Agents have the user type 4, but some logins for work orders
 * use 5 for agents.
 */
export const isAgentOfWorkers = (): boolean => is(getLoginAccessToken()?.type, 4, 5)

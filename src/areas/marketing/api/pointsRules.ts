import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { PointsRule, SignInDay } from '../records/pointsRules'

const pointsRulesPath = '/mall/pointsconfig'
const signDaysPath = '/mall/signconfig'

export const getPage = (): Promise<ReplyEnvelope<PointsRule[] | null>> =>
  restRequest({ url: `${pointsRulesPath}/list`, params: { delFlag: 0 } })

export const editPonitConfig = (data: PointsRule): Promise<ReplyEnvelope> =>
  restRequest({ url: pointsRulesPath, method: 'PUT', data })

/** Fetches the points that customers get for their daily sign-in, one record per day. */
export const getSignconfigBathSave = (): Promise<ReplyEnvelope<PagedReply<SignInDay> | null>> =>
  restRequest({ url: `${signDaysPath}/page` })

/** Replaces the points for the customers' daily sign-in. The request must contain all days. */
export const signconfigBathSave = (data: { signConfigs: SignInDay[] }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: `${signDaysPath}/bathSave`, method: 'POST', data })

import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { PointsRule, SignInDay } from '../records/pointsRules'

const pointsRulesPath = '/mall/pointsconfig'
const signDaysPath = '/mall/signconfig'

export const getPage = (): Promise<ReplyEnvelope<PointsRule[] | null>> =>
  restRequest({ url: `${pointsRulesPath}/list`, params: { delFlag: 0 } })

export const editPonitConfig = (data: PointsRule): Promise<ReplyEnvelope> =>
  restRequest({ url: pointsRulesPath, method: 'PUT', data })

/** The points of each day of signing in. */
export const getSignconfigBathSave = (): Promise<ReplyEnvelope<PagedReply<SignInDay> | null>> =>
  restRequest({ url: `${signDaysPath}/page` })

/** Puts a new table in the place of the stored one. */
export const signconfigBathSave = (data: { signConfigs: SignInDay[] }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: `${signDaysPath}/bathSave`, method: 'POST', data })

import { restRequest } from '@/api/clients/rest'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { PointsRule, SignDay } from '../records/pointsRules'

const pointsRules = '/mall/pointsconfig'
const signDays = '/mall/signconfig'

export const getPage = (): Promise<ReplyEnvelope<PointsRule[] | null>> =>
  restRequest({ url: `${pointsRules}/list`, params: { delFlag: 0 } })

export const editPonitConfig = (data: PointsRule): Promise<ReplyEnvelope> =>
  restRequest({ url: pointsRules, method: 'PUT', data })

/** The points of each day of signing in. */
export const getSignconfigBathSave = (): Promise<ReplyEnvelope<PagedReply<SignDay> | null>> =>
  restRequest({ url: `${signDays}/page` })

/** Puts a new table in the place of the stored one. */
export const signconfigBathSave = (data: { signConfigs: SignDay[] }) =>
  restRequest({ url: `${signDays}/bathSave`, method: 'POST', data })

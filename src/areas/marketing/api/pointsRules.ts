import { request } from '@/api/layers'
import type { PagedReply, ReplyEnvelope } from '@/api/reply'
import type { PointsRule, SignDay } from '../records/pointsRules'

const pointsRules = '/mall/pointsconfig'
const signDays = '/mall/signconfig'

export const getPage = () =>
  request<PointsRule[] | null>({ url: `${pointsRules}/list`, params: { delFlag: 0 } })

export const editPonitConfig = (data: PointsRule): Promise<ReplyEnvelope> =>
  request({ url: pointsRules, method: 'PUT', data, showLoading: true })

/** The points of each day of signing in. */
export const getSignconfigBathSave = () => request<PagedReply<SignDay> | null>({ url: `${signDays}/page` })

/** Puts a new table in the place of the stored one. */
export const signconfigBathSave = (data: { signConfigs: SignDay[] }) =>
  request({ url: `${signDays}/bathSave`, method: 'POST', data, showLoading: true })

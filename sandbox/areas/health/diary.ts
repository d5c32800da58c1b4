import type { Part } from '../../app.ts'
import { paged, table } from '../../frame/rows.ts'
import { daysAgo } from '../../frame/values.ts'
import { sampleCollectTemplates, sampleDynamics } from './diary.samples.ts'

/** When people reported something: every third day. */
const reportTimes = Array.from({ length: 30 }, (_, index) => daysAgo(3 * index + 2, 0.5))

/** What people write down about their health themselves. */
export const diary: Part = (api, { healthFiles }) => {
  const dynamics = table(sampleDynamics(healthFiles.rows))
  const collectTemplates = sampleCollectTemplates()

  api.get('/health-service/customerDynamic/page', ({ query }) =>
    paged(dynamics.rows, { ...query, descs: 'create_time' }),
  )
  api.post('/health-service/customerDynamic/record', ({ user, body }) =>
    dynamics.add({ ...body, nickname: user.nickName }),
  )
  api.get(
    '/health-service/collectTemplate/list',
    ({ query: { reportTimeStart: from = '', reportTimeEnd: to = '' } }) => {
      const reported = reportTimes.some((time) => time >= from && time < to)
      return collectTemplates.map((template) => ({ ...template, reported }))
    },
  )
  api.get('/health-service/collect/healthCalendar', ({ query: { month = '' } }) =>
    reportTimes
      .filter((time) => time.replace('-', '').startsWith(month))
      .map((time) => Number(time.slice(8, 10))),
  )
}

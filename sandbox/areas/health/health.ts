/*
 * Answers the requests about health files, diary entries, regular reports and test reports. The
 * health files come from a table passed in, while reports and diary entries get tables of their
 * own, filled from the files present at registration. A file created later therefore starts
 * without any of them.
 */
import type { Part } from '../../app.ts'
import { paged, select, table } from '../../frame/rows.ts'
import { daysAgo } from '../../frame/values.ts'
import {
  type CustomerFile,
  sampleCollectTemplates,
  sampleDynamics,
  sampleReports,
  templates,
} from './health.samples.ts'

/**
 * Spread after the request's fields wherever it's used, so this order wins over one that was asked
 * for.
 */
const newestFirst = { descs: 'create_time' }

/** When people reported something: every third day. */
const reportTimes = Array.from({ length: 30 }, (_, index) => daysAgo(3 * index + 2, 0.5))

/** What people know about their health, and what the health service finds out. */
export const health: Part = (api, { customers, goods, healthFiles: files }) => {
  const reports = table(sampleReports(files.rows, goods.rows))
  const dynamics = table(sampleDynamics(files.rows))
  const collectTemplates = sampleCollectTemplates()

  api.get('/health-service/customerFile/list', ({ user }) => select(files.rows, { keeperId: user.id }))
  /** Those of one customer, whoever keeps them. */
  api.post('/health-service/customerFile/page', ({ body }) => paged(files.rows, body))
  api.get('/health-service/customerFile/detail/:id', ({ params }) =>
    files.rows.find((file) => file.id === params.id),
  )
  // Only a missing or null `user_id` falls back to `userId`; an empty text is kept. `keeperId`
  // comes last, so the body can't set it.
  api.post('/health-service/customerFile/createFile', ({ user, body: { user_id, ...file } }) =>
    files.add({ ...file, userId: user_id ?? file.userId, keeperId: user.id }),
  )
  for (const service of ['', '/api']) {
    api.post<CustomerFile>(`/health-service${service}/customerFile/modifyFile`, ({ body }) =>
      files.change(body),
    )
  }
  api.post<string[]>('/health-service/customerFile/batchDelete', ({ body }) => body.forEach(files.remove))
  api.get('/health-service/fileTemplate/list', () => templates)
  api.get('/mall/users/search', ({ query }) => paged(customers.rows, query))

  api.get('/health-service/customerDynamic/page', ({ query }) =>
    paged(dynamics.rows, { ...query, ...newestFirst }),
  )
  api.post('/health-service/customerDynamic/record', ({ user, body }) =>
    dynamics.add({ ...body, nickname: user.nickName }),
  )
  api.get(
    '/health-service/collectTemplate/list',
    ({ query: { reportTimeStart: from = '', reportTimeEnd: to = '' } }) => {
      // The end is exclusive. Without one, `to` is empty and no time sorts before it, so nothing
      // counts as reported.
      const reported = reportTimes.some((time) => time >= from && time < to)
      return collectTemplates.map((template) => ({ ...template, reported }))
    },
  )
  // Only the first hyphen is removed: `2026-09-18` becomes `202609-18`, which starts with the
  // month `202609` and gives day 18. An empty month matches all times.
  api.get('/health-service/collect/healthCalendar', ({ query: { month = '' } }) =>
    reportTimes
      .filter((time) => time.replace('-', '').startsWith(month))
      .map((time) => Number(time.slice(8, 10))),
  )

  api.post('/health-service/inspectionReport/page', ({ body }) =>
    paged(reports.rows, { ...body, ...newestFirst }),
  )
  api.get('/health-service/inspectionReport/detail/:id', ({ params }) => reports.get(params.id))
  api.post('/health-service/inspectionReport/feedback', ({ body: { id, approve } }) =>
    reports.change({ id, approve }),
  )
  // The labels go straight into the stored report, after the existing ones. `void` drops the new
  // length that `push` returns.
  api.post<{ labelName: string; optionName: string }[]>(
    '/health-service/inspectionReport/:id/addLabels',
    ({ params, body }) => void reports.get(params.id).diagnosticLabels.push(...body),
  )
}

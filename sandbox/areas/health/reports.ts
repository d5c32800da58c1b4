import type { Part } from '../../app.ts'
import { paged } from '../../frame/rows.ts'

/** What tests have found out about people's health. */
export const reports: Part = (api, { inspectionReports: reports }) => {
  api.post('/health-service/inspectionReport/page', ({ body }) =>
    paged(reports.rows, { ...body, descs: 'create_time' }),
  )
  api.get('/health-service/inspectionReport/detail/:id', ({ params }) => reports.get(params.id))
}

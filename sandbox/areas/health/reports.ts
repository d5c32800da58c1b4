/*
 * Serves health reports from one table: a page of them, where the fixed `descs` replaces any the
 * request sends, and a single report by id.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'

export const healthReportEndpoints: EndpointGroup = (api, { inspectionReports: reports }) => {
  api.post('/health-service/inspectionReport/page', ({ body }) =>
    paginate(reports.rows, { ...body, descs: 'create_time' }),
  )
  api.get('/health-service/inspectionReport/detail/:id', ({ params }) => reports.get(params.id))
}

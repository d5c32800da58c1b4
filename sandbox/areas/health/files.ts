import type { Part } from '../../app.ts'
import { paged, select } from '../../frame/rows.ts'
import { type CustomerFile, templates } from './files.samples.ts'

/** What is known about people's health. */
export const files: Part = (api, { customers, healthFiles }) => {
  api.get('/health-service/customerFile/list', ({ user }) => select(healthFiles.rows, { keeperId: user.id }))
  /** Those of one customer, whoever keeps them. */
  api.post('/health-service/customerFile/page', ({ body }) => paged(healthFiles.rows, body))
  api.get('/health-service/customerFile/detail/:id', ({ params }) =>
    healthFiles.rows.find((file) => file.id === params.id),
  )
  api.post('/health-service/customerFile/createFile', ({ user, body: { user_id, ...file } }) =>
    healthFiles.add({ ...file, userId: user_id ?? file.userId, keeperId: user.id }),
  )
  for (const service of ['', '/api']) {
    api.post<CustomerFile>(`/health-service${service}/customerFile/modifyFile`, ({ body }) =>
      healthFiles.change(body),
    )
  }
  api.post<string[]>('/health-service/customerFile/batchDelete', ({ body }) =>
    body.forEach(healthFiles.remove),
  )
  api.get('/health-service/fileTemplate/list', () => templates)
  api.get('/mall/users/search', ({ query }) => paged(customers.rows, query))
}

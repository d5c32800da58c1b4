import type { EndpointGroup } from '../../app.ts'
import { type Fields, paginate, createTable } from '../../framework/createTable.ts'
import {
  type Demand,
  type Plan,
  sampleDemands,
  sampleServiceLogs,
  sampleServicePlans,
} from './care.samples.ts'

/** How a shop cares for its customers: their demands, its plans and what was done. */
export const customerDemandAndServiceEndpoints: EndpointGroup = (api, { healthFiles, shops, users }) => {
  const demands = createTable(sampleDemands(healthFiles.rows, users.rows))
  const plans = createTable(sampleServicePlans(demands.rows))
  const logs = createTable(sampleServiceLogs(healthFiles.rows, users.rows, shops.rows))

  const toNewestFirstPage = (rows: object[], asked: Fields) =>
    paginate(rows, { ...asked, descs: 'create_time' })
  /** Nothing is kept for a file that there isn't. */
  function withFileShop(body: Fields) {
    const { id: fileId, shopId } = healthFiles.getIfAllowed(body.fileId)
    return { shopId, ...body, fileId }
  }

  const toDemandReply = (demand: Demand) => ({
    ...demand,
    planCount: plans.rows.filter(({ demandId }) => demandId === demand.id).length,
    nickname: users.rows.find(({ username }) => username === demand.commitUserId)?.nickName,
  })
  const toPlanReply = (plan: Plan) => ({
    ...plan,
    demandDescription: demands.rows.find(({ id }) => id === plan.demandId)?.description,
  })

  api.post('/health-service/customerDemand/page', ({ body }) =>
    toNewestFirstPage(demands.rows.map(toDemandReply), body),
  )
  api.post('/health-service/customerDemand/create', ({ body }) => void demands.add(withFileShop(body)))
  api.post('/health-service/customerDemand/modify', ({ body }) => void demands.change(withFileShop(body)))

  api.post('/health-service/servicePlan/page', ({ body }) =>
    toNewestFirstPage(plans.rows.map(toPlanReply), body),
  )
  api.get('/health-service/servicePlan/detail/:id', ({ params }) => toPlanReply(plans.get(params.id)))
  api.post(
    '/health-service/servicePlan/save',
    ({ body }) => void (body.id ? plans.change(withFileShop(body)) : plans.add(withFileShop(body))),
  )

  api.post('/health-service/serviceLog/page', ({ body, shopId }) =>
    toNewestFirstPage(logs.rows, { ...body, shopId }),
  )
  api.post('/health-service/serviceLog/create', ({ body }) => {
    const { id } = logs.add(withFileShop(body))
    // The time of the care, not of the record.
    logs.change({ id, createTime: body.createTime })
    // The file tells what was last written of these.
    const { fileId, serviceOperation, serviceInventory } = body
    const told = Object.entries({ serviceOperation, serviceInventory }).filter(([, text]) => text)
    healthFiles.change({ id: fileId, ...Object.fromEntries(told) })
  })
}

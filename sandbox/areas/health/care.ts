import type { EndpointGroup } from '../../api.ts'
import { type Fields, paginate, createTable } from '../../framework/createTable.ts'
import {
  type Demand,
  type Plan,
  sampleDemands,
  sampleServiceLogs,
  sampleServicePlans,
} from './care.samples.ts'

/** Registers the endpoints for customer demands, service plans and service logs. */
export const customerDemandAndServiceEndpoints: EndpointGroup = (api, { healthFiles, shops, users }) => {
  const demands = createTable(sampleDemands(healthFiles.rows, users.rows))
  const plans = createTable(sampleServicePlans(demands.rows))
  const logs = createTable(sampleServiceLogs(healthFiles.rows, users.rows, shops.rows))

  const toNewestFirstPage = (rows: object[], asked: Fields) =>
    paginate(rows, { ...asked, descs: 'create_time' })
  /** Adds the shop of the health file to a record. Refuses the record if the file is missing or belongs to another shop. */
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
    // New records get the current time as `createTime`. A service log needs the entered time of the service instead.
    logs.change({ id, createTime: body.createTime })
    // The health file shows the latest treatment instructions and additional services, so both texts are copied from the service
    // log. Empty texts aren't copied.
    const { fileId, serviceOperation, serviceInventory } = body
    const told = Object.entries({ serviceOperation, serviceInventory }).filter(([, text]) => text)
    healthFiles.change({ id: fileId, ...Object.fromEntries(told) })
  })
}

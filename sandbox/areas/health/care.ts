import type { Part } from '../../app.ts'
import { type Fields, paged, table } from '../../frame/rows.ts'
import { type Demand, type Plan, sampleDemands, sampleLogs, samplePlans } from './care.samples.ts'

/** How a shop cares for its customers: their demands, its plans and what was done. */
export const care: Part = (api, { healthFiles, shops, users }) => {
  const demands = table(sampleDemands(healthFiles.rows, users.rows))
  const plans = table(samplePlans(demands.rows))
  const logs = table(sampleLogs(healthFiles.rows, users.rows, shops.rows))

  const newest = (rows: object[], asked: Fields) => paged(rows, { ...asked, descs: 'create_time' })
  /** Nothing is kept for a file that there isn't. */
  function ofFile(body: Fields) {
    const { id: fileId, shopId } = healthFiles.own(body.fileId)
    return { shopId, ...body, fileId }
  }

  const shownDemand = (demand: Demand) => ({
    ...demand,
    planCount: plans.rows.filter(({ demandId }) => demandId === demand.id).length,
    nickname: users.rows.find(({ username }) => username === demand.commitUserId)?.nickName,
  })
  const shownPlan = (plan: Plan) => ({
    ...plan,
    demandDescription: demands.rows.find(({ id }) => id === plan.demandId)?.description,
  })

  api.post('/health-service/customerDemand/page', ({ body }) => newest(demands.rows.map(shownDemand), body))
  api.post('/health-service/customerDemand/create', ({ body }) => void demands.add(ofFile(body)))
  api.post('/health-service/customerDemand/modify', ({ body }) => void demands.change(ofFile(body)))

  api.post('/health-service/servicePlan/page', ({ body }) => newest(plans.rows.map(shownPlan), body))
  api.get('/health-service/servicePlan/detail/:id', ({ params }) => shownPlan(plans.get(params.id)))
  api.post(
    '/health-service/servicePlan/save',
    ({ body }) => void (body.id ? plans.change(ofFile(body)) : plans.add(ofFile(body))),
  )

  api.post('/health-service/serviceLog/page', ({ body, shopId }) => newest(logs.rows, { ...body, shopId }))
  api.post('/health-service/serviceLog/create', ({ body }) => {
    const { id } = logs.add(ofFile(body))
    // The time of the care, not of the record.
    logs.change({ id, createTime: body.createTime })
    // The file tells what was last written of these.
    const { fileId, serviceOperation, serviceInventory } = body
    const told = Object.entries({ serviceOperation, serviceInventory }).filter(([, text]) => text)
    healthFiles.change({ id: fileId, ...Object.fromEntries(told) })
  })
}

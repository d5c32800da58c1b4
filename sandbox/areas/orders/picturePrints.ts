import type { EndpointGroup } from '../../app.ts'
import { refuse } from '../../framework/refusal.ts'
import { newId } from '../../framework/values.ts'

/** Pictures that a shop may print before it has to buy more. */
const FREE_PRINTS = 5

/** The printers take this one of the customers' pictures for a damaged file. */
const damagedPicture = /\/qrcode\./

export const picturePrintEndpoints: EndpointGroup = (api, { shops }) => {
  const left = new Map<string, number>()
  const writtenOff = new Set<string>()
  const printsLeft = (shop: string) => left.get(shops.get(shop).id) ?? FREE_PRINTS

  api.node.post<{ store_id: string }>('/node/rest/zuka/storePrint/getOne', ({ body }) => ({
    data: { available_times: printsLeft(body.store_id) },
  }))
  api.node.post<{ store_id: string }>('/node/rest/zuka/storePrint/cancelPrintTime', ({ body }) => {
    const times = printsLeft(shops.getIfAllowed(body.store_id).id) || refuse('打印次数已用完')
    left.set(body.store_id, times - 1)
  })
  api.node.post<{ code?: string }>('/node/rest/zuka/storePrint/cancelAfterVerification', ({ body }) => {
    const code = body.code || refuse('缺少核销码')
    if (writtenOff.has(code)) refuse('该核销码已核销')
    writtenOff.add(code)
  })

  /** What the printers of the shops still have to say about each task, the next first. */
  const tasks = new Map<string, string[]>()
  api.get('/mall/printer/printImg', ({ query: { shopId, imgUrl = '' } }) => {
    shops.get(shopId)
    if (!/^https?:/.test(imgUrl)) refuse('图片地址错误')
    const task_id = newId()
    tasks.set(task_id, ['PRINTING', damagedPicture.test(imgUrl) ? 'FAILURE' : 'SUCCESS'])
    return { data: { task_id } }
  })
  api.get('/mall/printer/getTaskStatus', ({ query }) => {
    const states = tasks.get(query.taskId ?? '') ?? refuse('打印任务不存在')
    return { code: 200, data: { task_state: states.length > 1 ? states.shift() : states[0] } }
  })
}

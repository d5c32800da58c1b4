import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { newId } from '../../framework/values.ts'

/** Number of pictures that a shop can print for free. */
const FREE_PRINTS = 5

/** Matches the sample picture for which the simulated printer reports an error. */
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

  /** Statuses that the next requests for each print task return. The last status is repeated. */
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

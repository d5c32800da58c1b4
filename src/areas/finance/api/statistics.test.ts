import { beforeEach, expect, test } from 'vitest'
import type { ReplyEnvelope } from '@/api/reply'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

type Api = typeof import('./statistics')

let api: Api
let shopId: string

beforeEach(async () => {
  shopId = (await back.signIn('admin')).shopId!
  api = await import('./statistics')
})

test('gets a successful response to every statistics request', async () => {
  const scope = { shopId }
  const page = { current: 1, size: 10 }
  const days = { startTime: '2026-01-01', endTime: '2026-12-31' }
  const month = { month: '2026-12' }

  const calls: Record<keyof Api, () => Promise<ReplyEnvelope>> = {
    getBoardToOperations: () => api.getBoardToOperations({ ...scope, statMonth: '2026-12' }),
    getOrderInfostatics: () => api.getOrderInfostatics(shopId),
    orderInfoStaticsDettail: () => api.orderInfoStaticsDettail(shopId, month),
    getBusinessObjectivesDashboard: () => api.getBusinessObjectivesDashboard(scope),
    putBusinessObjectivesDashboard: () => api.putBusinessObjectivesDashboard([]),
    getStatisticsChart: () => api.getStatisticsChart({ ...scope, type: '1' }),
    getShopUserTarget: () => api.getShopUserTarget(shopId),
    setShopUserTarget: () => api.setShopUserTarget([]),
    getShopUserPerformance: () => api.getShopUserPerformance({ ...page, type: 1, weekDay: '', ...scope }),
    getSpuAnalysis: () => api.getSpuAnalysis({ ...page, ...scope, ...days, orderBy: 'price' }),
    getSpuAnalysisTotal: () => api.getSpuAnalysisTotal(scope),
    transactionAnalysisKpi: () => api.transactionAnalysisKpi({ ...scope, ...days }),
    getAnalysisConstitute: () => api.getAnalysisConstitute({ ...scope, ...days }),
    getOrderAmountDistribution: () => api.getOrderAmountDistribution({ ...scope, ...days }),
    getTransactionDistribution: () => api.getTransactionDistribution({ ...scope, ...page, ...days }),
    getMicroOFMonth: () => api.getMicroOFMonth(month),
    getOrderinfoForMonth: () => api.getOrderinfoForMonth({ ...month, ...page }),
    getCardRate: () => api.getCardRate({ type: 1 }),
    getCardTime: () => api.getCardTime({ yesterday: '1' }),
    getCardSale: () => api.getCardSale({ sortColumn: 'num', type: 1 }),
  }
  for (const [name, call] of Object.entries(calls)) expect(await call(), name).toMatchObject({ code: 0 })
})

test('saves the targets of a shop and its staff without changing those of other shops', async () => {
  const { getAppList } = await import('@/api/shopInfo')
  const others = (await api.getBusinessObjectivesDashboard({ shopId })).data
  const [, salon] = (await getAppList({ current: 1, size: 2 })).data
  const target = { objectiveType: '3', objectiveName: '耗卡目标', targetValue: '5000' } as const
  await api.putBusinessObjectivesDashboard([{ ...target, shopId: salon!.id }])
  expect((await api.getBusinessObjectivesDashboard({ shopId: salon!.id })).data).toMatchObject([
    { ...target, targetValue: 5000 },
  ])
  expect((await api.getBusinessObjectivesDashboard({ shopId })).data).toEqual(others)

  const staff = (await api.getShopUserTarget(shopId)).data
  staff[0]!.payCardAmount = 777
  await api.setShopUserTarget(staff)
  expect((await api.getShopUserTarget(shopId)).data[0]).toMatchObject({ payCardAmount: 777 })
})

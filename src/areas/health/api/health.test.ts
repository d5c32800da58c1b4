import { beforeAll, expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'
import type { HealthFile } from '../records/healthFile'

const back = startBackEnd()
const done = { code: 0 }

let file: HealthFile
beforeAll(async () => {
  await back.signIn('owner')
  const { getFilesList } = await import('./files')
  file = (await getFilesList()).data![0]!
})

test('creates, changes and deletes a health file for a consumer account', async () => {
  const api = await import('./files')
  const { updateHealthFile } = await import('@/areas/courses/api/students')
  const { templateCode, fileCombos } = (await api.templateList({ enable: 1 })).data![0]!
  const phone = '13900001234'
  const search = () => api.userSearch({ current: 1, size: 20, descs: 'create_time', phone })
  expect((await search()).data!.records).toEqual([])
  const user_id = (await api.addNewUser({ phone, password: '204817' })).data!.id
  expect((await search()).data!.records).toMatchObject([{ id: user_id }])

  const form = { realName: '许诺', phone, sex: '2', birthday: '1990-05-12', templateCode, fileCombos }
  const { id } = (await api.createFile({ ...form, user_id })).data!
  const made = (await api.getUserFile(id)).data!
  expect(made).toMatchObject({ ...form, userId: user_id })
  expect(await api.modifyFile({ ...made, height: '165' })).toMatchObject(done)
  expect(await updateHealthFile({ id, weight: '52' })).toMatchObject(done)
  expect((await api.getUserFile(id)).data).toMatchObject({ height: '165', weight: '52', realName: '许诺' })

  expect((await api.getFilesList()).data!.map((one) => one.id)).toContain(id)
  expect(await api.deleteFile([id])).toMatchObject(done)
  expect((await api.getUserFile(id)).data).toBeNull()
})

test("loads a person's health diary entries and the days with health reports", async () => {
  const api = await import('./diary')
  const list = async (dynamicType: 1 | 2) =>
    (await api.getDynamicList({ current: 1, size: 5, fileId: file.id, dynamicType })).data!
  const { total } = await list(2)
  const entry = api.addCustomerDynamic({
    fileId: file.id,
    dynamicType: 2,
    content: '手臂发红',
    images: [],
  })
  expect(await entry).toMatchObject(done)
  expect(await list(2)).toMatchObject({ total: total + 1, records: [{ content: '手臂发红' }, {}] })
  expect((await list(1)).records[0]).toMatchObject({ replies: [{ content: expect.any(String) }] })

  const { getRealTime } = await import('@/common/dates')
  const day = (ago: number) => `${getRealTime(Date.now() - ago * 86_400_000, false).slice(0, 10)} 00:00:00`
  const reported = async (ago: number) => {
    const span = { reportTimeStart: day(ago), reportTimeEnd: day(ago - 1) }
    return (await api.getCollectTemplateList({ enable: true, fileId: file.id, ...span })).data![0]!.reported
  }
  expect([await reported(3), await reported(2)]).toEqual([false, true])
  const month = day(2).slice(0, 7).replace('-', '')
  const days = (await api.getHealthCalendar({ fileId: file.id, month })).data!
  expect(days).toContain(Number(day(2).slice(8, 10)))
})

test("counts the service plans for a customer's demand", async () => {
  const api = await import('./healthServiceApi')
  const fileId = file.id
  const ofFile = { current: 1, size: 999, fileId }
  const newest = async () => (await api.postCustomerDemandPage(ofFile)).data!.records[0]!
  const plans = async (state: number) => (await api.postServicePlanPage({ ...ofFile, state })).data!.records

  const description = '午后头晕'
  const form = { fileId, description, state: 1, commitUserId: 'owner' }
  expect(await api.postCustomerDemandCreate(form)).toMatchObject(done)
  const demand = await newest()
  expect(demand).toMatchObject({ description, nickname: '沈国强', planCount: 0 })
  await api.postServicePlanCreate({ fileId, demandId: demand.id, state: 1, planAmount: '80' })
  expect((await newest()).planCount).toBe(1)
  const [plan] = await plans(1)
  expect(plan).toMatchObject({ demandDescription: description, planAmount: '80' })

  await api.putCustomerDemandModify({ ...demand, description: '夜里头晕' })
  await api.postServicePlanCreate({ ...plan!, state: 3 })
  expect((await plans(3)).map(({ id }) => id)).toContain(plan!.id)
  expect((await api.postServicePlanDetail(plan!.id)).data).toMatchObject({ demandDescription: '夜里头晕' })
})

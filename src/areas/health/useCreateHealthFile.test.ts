import { expect, test } from 'vitest'
import { startBackEnd } from '../../../tests/backend'

const back = startBackEnd()
const customer = { phone: '13812345678', id: '1836985000000000001' }
const refusal = { code: 1, msg: '系统繁忙', data: {} }

test.each([
  ['if the person has no account yet', { code: 0, data: null }, { code: 0, data: { id: '9' } }, '9'],
  ['if the search for an account fails', refusal, undefined, undefined],
  ['if the back end refuses to create an account', { code: 0, data: { records: [] } }, refusal, undefined],
])('creates a health file %s', async (_, search, account, user_id) => {
  await back.signIn('owner')
  const { useCreateHealthFile } = await import('./useCreateHealthFile')
  const { blockPageDuringAction } = await import('@/platform/dialogs')
  const end = blockPageDuringAction()
  const made: unknown[] = []
  back.seen = []
  back.answer = async (request) => {
    const path = new URL(request.url).pathname
    if (path.endsWith('/createFile')) made.push(await request.json())
    const answers = {
      '/mall/users/search': search,
      '/mall/userinfo/add': account,
      // The response doesn't contain the id of the new file, so the app has to find the file in the list.
      '/health-service/customerFile/createFile': { code: 0, data: null },
      '/health-service/customerFile/list': { code: 0, data: made.map(() => ({ id: '7', realName: null })) },
    }
    return Response.json(answers[path as keyof typeof answers])
  }
  expect(await useCreateHealthFile()({ phone: ' 13900001234 ', realName: '', fileCombos: [] })).toBe('7')
  expect(made).toEqual([{ phone: '13900001234', realName: '', age: 0, fileCombos: [], user_id }])
  expect(back.seen.some(({ line }) => line.endsWith('/userinfo/add'))).toBe(Boolean(account))
  back.answer = undefined
  end()
})

test.each([
  ['complete number', customer.phone, true],
  ['last digit missing', customer.phone.slice(0, -1), false],
])(
  'links a new health file to an account only if the whole phone number matches: %s',
  async (_, phone, isHis) => {
    const user = await back.signIn('owner')
    const { useCreateHealthFile } = await import('./useCreateHealthFile')
    const { newHealthFile } = await import('./records/healthFileDraft')
    const { getUserFile, templateList } = await import('./api/files')
    const [template] = (await templateList({ enable: 1 })).data!
    const draft = {
      ...newHealthFile(user, template!, { isSelf: false, avatar: '' }),
      realName: '许诺',
      phone,
    }
    const file = (await getUserFile(await useCreateHealthFile()(draft))).data!
    expect(file.userId === customer.id).toBe(isHis)
  },
)

test('creates a health file only once if the response is lost', async () => {
  const user = await back.signIn('owner')
  const { useCreateHealthFile } = await import('./useCreateHealthFile')
  const { newHealthFile } = await import('./records/healthFileDraft')
  const { templateList } = await import('./api/files')
  const [template] = (await templateList({ enable: 1 })).data!
  const draft = { ...newHealthFile(user, template!, { isSelf: false, avatar: '' }), realName: '许诺' }
  const made: string[] = []
  let isCut = false
  back.answer = async ({ url }) => {
    if (url.endsWith('/createFile')) isCut = Boolean(made.push('7'))
    if (isCut) throw new TypeError('Failed to fetch')
    return Response.json({ code: 0, data: made.map((id) => ({ id, realName: '许诺' })) })
  }
  const make = useCreateHealthFile()
  await expect(make(draft)).rejects.toThrow()
  isCut = false
  expect(await make(draft)).toBe('7')
  expect(made).toHaveLength(1)
  back.answer = undefined
})

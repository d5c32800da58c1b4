import type { Part } from '../../app.ts'
import { runAs, canAccess, paged, select } from '../../frame/rows.ts'
import { type CustomerFile, templates } from './files.samples.ts'

/** In tenths. */
function completionOf({ fileCombos }: Partial<CustomerFile>) {
  // The app sends sections back as they came, some of them without fields.
  const combos: Partial<CustomerFile['fileCombos'][number]>[] = fileCombos ?? []
  const fields = combos.flatMap((combo) => combo.fileFields ?? [])
  const answered = fields.filter(({ value }) => value && value !== '[]')
  return Math.round((10 * answered.length) / (fields.length || 1))
}

/** What is known about people's health. */
export const files: Part = (api, { customers, healthFiles, shops, students }) => {
  const customerOf = ({ userId }: CustomerFile) => customers.rows.find(({ id }) => id === userId)
  /** With what is known about the customer from elsewhere. */
  function shown(file: CustomerFile) {
    const customer = customerOf(file)
    return {
      ...file,
      completion: completionOf(file),
      shopName: shops.rows.find(({ id }) => id === file.shopId)?.name,
      userTags: customer?.tags ?? [],
      birthdayCity: customer?.city,
      BMI: Number(file.height) ? (Number(file.weight) / (Number(file.height) / 100) ** 2).toFixed(1) : null,
    }
  }
  /** Schools keep the files of their students, whichever shop these are customers of. */
  const isOfStudent = ({ id }: CustomerFile) => students.rows.some((one) => one.sn === id && canAccess(one))
  /** Those that staff keep about themselves are none. */
  const filesOfCustomers = () => healthFiles.rows.filter((file) => !Number(file.self))

  api.get('/health-service/customerFile/list', ({ user }) => select(healthFiles.rows, { keeperId: user.id }))
  api.post<{ realNameLike?: string }>(
    '/health-service/customerFile/page',
    ({ body: { realNameLike, ...asked } }) => {
      const rows = filesOfCustomers()
        .filter(canAccess)
        .map((file) => ({ ...shown(file), vipName: customerOf(file)?.nickName }))
      const found = rows.filter(({ realName, vipName }) =>
        `${realName} ${vipName}`.includes(realNameLike ?? ''),
      )
      return paged(found, { ...asked, descs: 'update_time' })
    },
  )
  api.get('/health-service/customerFile/self/:userId', ({ params }) =>
    filesOfCustomers()
      .filter(({ userId }) => userId === params.userId)
      .map(shown)
      .at(0),
  )
  api.get('/health-service/customerFile/detail/:id', ({ params }) =>
    healthFiles.rows
      .filter(({ id }) => id === params.id)
      .map(shown)
      .at(0),
  )
  api.post('/health-service/customerFile/createFile', ({ user, shopId, body: { user_id, ...file } }) =>
    healthFiles.add({
      ...file,
      // Nobody has an account without a phone number.
      userId: user_id ?? (Number(file.self) ? file.userId : null),
      shopId: file.shopId || shopId,
      keeperId: user.id,
    }),
  )
  for (const service of ['', '/api']) {
    api.post<CustomerFile>(`/health-service${service}/customerFile/modifyFile`, ({ body }) => {
      const change = () => healthFiles.change(body)
      return isOfStudent(body) ? runAs(undefined, change) : change()
    })
  }
  api.post<string[]>('/health-service/customerFile/batchDelete', ({ body }) =>
    body.forEach(healthFiles.remove),
  )
  api.get('/health-service/fileTemplate/list', () => templates)
  api.get('/mall/users/search', ({ query }) => paged(customers.rows, query))
}

import type { EndpointGroup } from '../../api.ts'
import { runAs, canAccess, paginate, filterAndSort } from '../../framework/createTable.ts'
import { type HealthFile, templates } from './files.samples.ts'

/** Returns how much of a health file is filled in, from 0 (empty) to 10 (complete). */
function completionInTenths({ fileCombos }: Partial<HealthFile>) {
  // The app sends some sections without fields, so `fileFields` can be missing.
  const combos: Partial<HealthFile['fileCombos'][number]>[] = fileCombos ?? []
  const fields = combos.flatMap((combo) => combo.fileFields ?? [])
  const answered = fields.filter(({ value }) => value && value !== '[]')
  return Math.round((10 * answered.length) / (fields.length || 1))
}

export const healthFileEndpoints: EndpointGroup = (api, { customers, healthFiles, shops, students }) => {
  const customerOf = ({ userId }: HealthFile) => customers.rows.find(({ id }) => id === userId)
  /** Adds fields that aren't stored in a health file, e.g. the BMI and the shop's name. */
  function toFileReply(file: HealthFile) {
    const customer = customerOf(file)
    return {
      ...file,
      completion: completionInTenths(file),
      shopName: shops.rows.find(({ id }) => id === file.shopId)?.name,
      userTags: customer?.tags ?? [],
      birthdayCity: customer?.city,
      BMI: Number(file.height) ? (Number(file.weight) / (Number(file.height) / 100) ** 2).toFixed(1) : null,
    }
  }
  /**
   * Whether the file belongs to a student of the user's school. The school can edit the files of its students, even if they are
   * customers of another shop.
   */
  const isStudentFile = ({ id }: HealthFile) => students.rows.some((one) => one.sn === id && canAccess(one))
  /** Returns the health files of customers, without the files that users keep about themselves. */
  const listCustomerFiles = () => healthFiles.rows.filter((file) => !Number(file.self))

  api.get('/health-service/customerFile/list', ({ user }) =>
    filterAndSort(healthFiles.rows, { keeperId: user.id }),
  )
  api.post<{ realNameLike?: string }>(
    '/health-service/customerFile/page',
    ({ body: { realNameLike, ...asked } }) => {
      const rows = listCustomerFiles()
        .filter(canAccess)
        .map((file) => ({ ...toFileReply(file), vipName: customerOf(file)?.nickName }))
      const found = rows.filter(({ realName, vipName }) =>
        `${realName} ${vipName}`.includes(realNameLike ?? ''),
      )
      return paginate(found, { ...asked, descs: 'update_time' })
    },
  )
  api.get('/health-service/customerFile/self/:userId', ({ params }) =>
    listCustomerFiles()
      .filter(({ userId }) => userId === params.userId)
      .map(toFileReply)
      .at(0),
  )
  api.get('/health-service/customerFile/detail/:id', ({ params }) =>
    healthFiles.rows
      .filter(({ id }) => id === params.id)
      .map(toFileReply)
      .at(0),
  )
  api.post('/health-service/customerFile/createFile', ({ user, shopId, body: { user_id, ...file } }) =>
    healthFiles.add({
      ...file,
      // Customers without a phone number don't have a consumer account, so the user id can be empty.
      userId: user_id ?? (Number(file.self) ? file.userId : null),
      shopId: file.shopId || shopId,
      keeperId: user.id,
    }),
  )
  for (const service of ['', '/api']) {
    api.post<HealthFile>(`/health-service${service}/customerFile/modifyFile`, ({ body }) => {
      const change = () => healthFiles.change(body)
      return isStudentFile(body) ? runAs(undefined, change) : change()
    })
  }
  api.post<string[]>('/health-service/customerFile/batchDelete', ({ body }) =>
    body.forEach(healthFiles.remove),
  )
  api.get('/health-service/fileTemplate/list', () => templates)
  api.get('/mall/users/search', ({ query }) => paginate(customers.rows, query))
}

import { smsCode } from '../../accounts.ts'
import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { paged, select, table } from '../../frame/rows.ts'
import { daysAgo, idGenerator, pick } from '../../frame/values.ts'
import type { Store } from '../../store.ts'

/** One agent has been taken on; some customers would like to be. */
function sampleApplications({ customers, users }: Store) {
  const id = idGenerator('useragentapplyrecord')
  const agent = users.rows.find((user) => user.type === '4')!
  const application = (userId: string, nickName: string, phone: string, index: number) => ({
    id: id(),
    userId,
    nickName,
    contactName: nickName,
    phone,
    type: 11 + (index % 3),
    /** 0 under review, 1 approved, 2 refused. */
    status: index ? pick([0, 2, 1], index) : 1,
    remark: index % 3 === 1 ? '资料不完整，请补充后再申请' : '',
    createTime: daysAgo(index ? index : 90, 0.5),
  })
  return [agent, ...customers.rows.slice(12, 36)].map((one, index) =>
    application(one.id, one.nickName, one.phone, index),
  )
}

/** Who applies to become an agent. */
export const agents: Part = (api, store) => {
  const { customers, office, users } = store
  const applications = table(sampleApplications(store))

  function file({ id, userId, type, contactName, phone }: (typeof applications.rows)[number]) {
    const decide = (status: number) => void applications.step(id, { status: 0 }, { status })
    function admit() {
      decide(1)
      // Staff are agents with their consumer accounts, as far as they have one.
      const person = users.rows.find((user) => user.id === userId)?.userId ?? userId
      if (customers.rows.some((one) => one.id === person)) customers.change({ id: person, disLevelId: type })
    }
    office.file({ id, kind: '代理', name: contactName, phone, admit, refuse: () => decide(2) })
  }
  for (const one of applications.rows) if (one.status === 0) file(one)

  const newestOf = (userId: string) => select(applications.rows, { userId, descs: 'create_time' })[0]

  api.get('/admin/useragentapplyrecord', ({ user }) => newestOf(user.id))
  api.get('/mall/useragentapplyrecord/page', ({ query }) => paged(applications.rows, query))
  api.post('/mall/useragentapplyrecord/shop', ({ user, body: { code, ...application } }) => {
    if (code !== smsCode) refuse('验证码错误或已过期')
    if (newestOf(user.id)?.status === 0) refuse('您的申请正在审核，请勿重复提交')
    file(applications.add({ ...application, userId: user.id, nickName: user.nickName, status: 0 }))
  })
}

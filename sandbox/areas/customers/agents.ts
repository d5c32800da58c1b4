import { smsCode } from '../../accounts.ts'
import type { EndpointGroup } from '../../api.ts'
import { paginate, filterAndSort, createTable } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeDaysAgo, sampleIdGenerator, pickCyclic } from '../../framework/values.ts'
import type { Store } from '../../store.ts'

/**
 * Creates sample applications of customers who want to become agents. The first one belongs to an existing agent and is approved.
 */
function sampleApplications({ customers, users }: Store) {
  const id = sampleIdGenerator('useragentapplyrecord')
  const agent = users.rows.find((user) => user.type === '4')!
  const application = (userId: string, nickName: string, phone: string, index: number) => ({
    id: id(),
    userId,
    nickName,
    contactName: nickName,
    phone,
    type: 11 + (index % 3),
    /** 0: under review, 1: approved, 2: rejected. */
    status: index ? pickCyclic([0, 2, 1], index) : 1,
    remark: index % 3 === 1 ? '资料不完整，请补充后再申请' : '',
    createTime: timeDaysAgo(index ? index : 90, 0.5),
  })
  return [agent, ...customers.rows.slice(12, 36)].map((one, index) =>
    application(one.id, one.nickName, one.phone, index),
  )
}

/** Endpoints for customers and staff who apply to become agents. */
export const agentApplicationEndpoints: EndpointGroup = (api, store) => {
  const { customers, office, users } = store
  const applications = createTable(sampleApplications(store))

  function fileApplication({ id, userId, type, contactName, phone }: (typeof applications.rows)[number]) {
    const decide = (status: number) => void applications.changeIf(id, { status: 0 }, { status })
    function admit() {
      decide(1)
      // Only customers can be agents. If the applicant is a member of staff, the linked consumer account becomes the agent.
      const person = users.rows.find((user) => user.id === userId)?.userId ?? userId
      if (customers.rows.some((one) => one.id === person)) customers.change({ id: person, disLevelId: type })
    }
    office.file({ id, kind: '代理', name: contactName, phone, admit, refuse: () => decide(2) })
  }
  for (const one of applications.rows) if (one.status === 0) fileApplication(one)

  const findLatestApplication = (userId: string) =>
    filterAndSort(applications.rows, { userId, descs: 'create_time' })[0]

  api.get('/admin/useragentapplyrecord', ({ user }) => findLatestApplication(user.id))
  api.get('/mall/useragentapplyrecord/page', ({ query }) => paginate(applications.rows, query))
  api.post('/mall/useragentapplyrecord/shop', ({ user, body: { code, ...application } }) => {
    if (code !== smsCode) refuse('验证码错误或已过期')
    if (findLatestApplication(user.id)?.status === 0) refuse('您的申请正在审核，请勿重复提交')
    fileApplication(applications.add({ ...application, userId: user.id, nickName: user.nickName, status: 0 }))
  })
}

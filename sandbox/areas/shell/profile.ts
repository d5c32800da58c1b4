/*
 * Lets users edit their own profile, bind it to a customer account by phone number, and look up
 * their signed contract. Both changes check the id in the body against the signed-in user first.
 */
import type { EndpointGroup } from '../../api.ts'
import type { Fields } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import type { User } from '../shared/session.ts'

export const profileEndpoints: EndpointGroup = (api, { customers, settings, users }) => {
  // `refuse` has to throw, because the handlers simply continue after this call.
  const requireOwnId = (user: User, id: unknown) => void (user.id === id || refuse('只能修改自己的资料'))

  api.post<{ phone: string; id: string }>('/upms/shopuser/binduser', ({ user, body: { phone, id } }) => {
    requireOwnId(user, id)
    const consumer = customers.rows.find((customer) => customer.phone === phone)
    if (!consumer) return refuse('该手机号未注册小程序账号')
    // One customer account belongs to at most one user.
    if (users.rows.some(({ userId }) => userId === consumer.id)) refuse('该小程序账号已被绑定')
    users.change({ id, userId: consumer.id })
  })

  api.put<Fields>('/upms/user/edit', ({ user, body }) => {
    requireOwnId(user, body.id)
    // A field missing from the body is stored as an empty string, so the app has to send all
    // three.
    const { avatar = '', nickName = '', email = '' } = body
    users.change({ id: user.id, avatar, nickName, email })
  })

  // In the sample data, only users who provide services (types 3 and 9) have signed a contract with the platform.
  api.script<Fields>('SigningClient.SignList', ({ fields: { market, user_id } }) => {
    if (market !== settings.signingMarket) refuse('市场不存在')
    const hasSigned = ['3', '9'].includes(users.get(String(user_id)).type)
    const list = hasSigned ? [{ singning_result_url: '/sandbox/pages/contract.pdf' }] : []
    return { list, count: list.length }
  })
}

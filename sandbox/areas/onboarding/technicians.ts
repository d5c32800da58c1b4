import type { Part } from '../../app.ts'
import { scriptReply, sendJson } from '../../frame/replies.ts'
import { newUser } from '../shared/session.ts'

interface Application {
  phone_tel: string
  real_name: string
  shop_id: string
  /** What he will sign in with. */
  temp_account: string
  temp_secret: string
}

/** People apply to become technicians before they have an account. */
export const technicians: Part = (api, { office, settings, users }) => {
  api.script<{ params: Application }>('appoint.handleAppointTechnician', ({ fields }) => {
    const { phone_tel: phone, real_name: name, shop_id: shopId, temp_account, temp_secret } = fields.params
    if (office.hasFiled('技师', phone)) return sendJson(scriptReply(0, '已经提交过记录', null))
    const admit = () => {
      const account = newUser({ username: temp_account, type: '3', shopId, tenantId: settings.tenant_id })
      users.add({ ...account, password: temp_secret, phone, nickName: name })
    }
    office.file({ kind: '技师', name, phone, admit })
    return sendJson(scriptReply(0, '提交成功', null))
  })
}

import type { EndpointGroup } from '../../app.ts'
import { scriptReply, jsonResponse } from '../../framework/replies.ts'
import { newBookableSubject } from '../appointments/subjects.samples.ts'
import { type TechnicianProfile, saveTechnicianProfile } from '../appointments/technicians.ts'
import { newUserFields } from '../shared/session.ts'

interface Application extends TechnicianProfile {
  phone_tel: string
  real_name: string
  shop_id: string
  picture: string
  /** 1 is male, 0 female. */
  gender: 0 | 1
  /** What he will sign in with. */
  temp_account: string
  temp_secret: string
}

/** People apply to become technicians before they have an account, and change later what they said then. */
export const technicianApplicationEndpoints: EndpointGroup = (api, store) => {
  const { office, settings, subjects, users } = store

  function applyAsTechnician({ temp_account, temp_secret, ...profile }: Application): string {
    const { phone_tel: phone, real_name: name, shop_id: shopId, picture: avatar } = profile
    if (office.hasFiled('技师', phone)) return '已经提交过记录'
    const admit = () => {
      const account = newUserFields({
        username: temp_account,
        type: '3',
        shopId,
        tenantId: settings.tenant_id,
      })
      const user = users.add({ ...account, password: temp_secret, phone, nickName: name, avatar })
      // His record has 2 for female.
      saveTechnicianProfile(store, user, { ...profile, gender: profile.gender || 2 })
      subjects.add(newBookableSubject(store, user))
    }
    office.file({ kind: '技师', name, phone, admit })
    return '提交成功'
  }

  // The service has one method for both.
  api.script<{ params: Application }>('appoint.handleAppointTechnician', ({ user, fields: { params } }) => {
    if (user) saveTechnicianProfile(store, user, params)
    return jsonResponse(scriptReply(0, user ? '保存成功' : applyAsTechnician(params), null))
  })
}

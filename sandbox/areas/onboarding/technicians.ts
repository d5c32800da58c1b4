import type { EndpointGroup } from '../../api.ts'
import { scriptReply, jsonResponse } from '../../framework/replies.ts'
import { newBookableSubject } from '../appointments/subjects.samples.ts'
import { type TechnicianProfile, saveTechnicianProfile } from '../appointments/technicians.ts'
import { newUserFields } from '../shared/session.ts'

interface Application extends TechnicianProfile {
  phone_tel: string
  real_name: string
  shop_id: string
  picture: string
  /** 0: female, 1: male. */
  gender: 0 | 1
  /** Username of the future account. */
  temp_account: string
  temp_secret: string
}

/** Endpoint with which technicians apply for an account, and later change their profile. */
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
      // Stored profiles use 2 for female, applications use 0.
      saveTechnicianProfile(store, user, { ...profile, gender: profile.gender || 2 })
      subjects.add(newBookableSubject(store, user))
    }
    office.file({ kind: '技师', name, phone, admit })
    return '提交成功'
  }

  // The app sends the same request for two purposes: signed-in technicians save their profile, other people apply as technicians.
  api.script<{ params: Application }>('appoint.handleAppointTechnician', ({ user, fields: { params } }) => {
    if (user) saveTechnicianProfile(store, user, params)
    return jsonResponse(scriptReply(0, user ? '保存成功' : applyAsTechnician(params), null))
  })
}

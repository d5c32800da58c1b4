import type { Part } from '../../app.ts'
import { scriptReply, sendJson } from '../../frame/replies.ts'

/** People apply to become technicians before they have an account. */
export const technicians: Part = (api) => {
  const applicants = new Set<string>()
  api.script<{ params: { phone_tel: string } }>('appoint.handleAppointTechnician', ({ fields }) => {
    const { phone_tel } = fields.params
    const isNew = !applicants.has(phone_tel)
    applicants.add(phone_tel)
    return sendJson(scriptReply(0, isNew ? '提交成功' : '已经提交过记录', null))
  })
}

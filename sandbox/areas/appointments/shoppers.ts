import type { Part } from '../../app.ts'
import { scriptReply, sendJson } from '../../frame/replies.ts'

/** Who of a shop gives a service. This method has its answer in `result`. */
export const shoppers: Part = (api, { appointments, subjects, users }) => {
  api.script<{ project_id: string; shop_id: string; keyword?: string }>(
    'appoint.selectShopper',
    ({ fields: { project_id, shop_id, keyword = '' } }) => {
      const appoint_list = subjects.rows
        .filter((one) => one.shop_id === shop_id && [one.id, one.name].join().includes(keyword))
        .filter(({ projects }) => projects.some((project) => project.project_id === project_id))
        .map(({ id, name, subject_id, projects }) => ({
          appoint_id: id,
          /** The customer that somebody of the staff is himself. */
          staff_id: users.rows.find((user) => user.id === subject_id)?.userId ?? '',
          name,
          skill: projects.map(({ project }) => project).join('、'),
          service_order_count: appointments.rows.filter(
            ({ appoint_id, status }) => appoint_id === id && [1, 2, 3, 6].includes(status),
          ).length,
        }))
      return sendJson(scriptReply(0, '', { appoint_list }).replace('"data":', '"result":'))
    },
  )
}

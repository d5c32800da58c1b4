import { bookingRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'

/** By whom customers book a service, such as a member of the staff. */
export interface Subject {
  appoint_id: string
  appoint_name: string
}

/** Returns all subjects of a shop that customers can book. */
export const appintmentList = (fields: {
  shop_id?: string
  params?: { name: string }
}): Promise<ScriptReply<{ list?: Subject[] | null } | null>> =>
  bookingRequest(
    'Appoint.appintmentList',
    { ...fields, page: 1, limit: 10_000 },
    { route: '/php/router/admin' },
  )

/** A service that customers book. */
export interface Project {
  id: string
  name: string
}

/** Lets customers book these service goods of these subjects, whose ids are joined by commas. */
export const projectPushAppoints = (appoint_ids: string, projects: Project[]) =>
  bookingRequest(
    'Appoint.projectPushAppoints',
    { appoint_ids, project_list: JSON.stringify(projects) },
    { httpMethod: 'POST', route: '/php/router/service' },
  )

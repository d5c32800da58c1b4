import { bookingRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'

/** A person, place or device that customers can book. */
export interface NamedBookableSubject {
  appoint_id: string
  appoint_name: string
}

/** Fetches all bookable subjects of a shop. */
export const getBookableSubjects = (fields: {
  shop_id?: string
  params?: { name: string }
}): Promise<ScriptReply<{ list?: NamedBookableSubject[] | null } | null>> =>
  bookingRequest(
    'Appoint.appintmentList',
    { ...fields, page: 1, limit: 10_000 },
    { route: '/php/router/admin' },
  )

/** A service among the goods of a shop. */
export interface NamedService {
  id: string
  name: string
}

/** Adds services to bookable subjects, so that customers can book them there. The ids are joined by commas. */
export const makeServicesBookable = (
  subjectIds: string,
  services: NamedService[],
): Promise<ScriptReply<unknown>> =>
  bookingRequest(
    'Appoint.projectPushAppoints',
    { appoint_ids: subjectIds, project_list: JSON.stringify(services) },
    { httpMethod: 'POST', route: '/php/router/service' },
  )

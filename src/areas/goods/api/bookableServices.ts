import { bookingRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'

/** A person, place or device that customers can book. */
export interface NamedBookableSubject {
  appoint_id: string
  appoint_name: string
}

/** Fetches all people, places and devices that customers can book in a shop. */
export const getBookableSubjects = (fields: {
  shop_id?: string
  params?: { name: string }
}): Promise<ScriptReply<{ list?: NamedBookableSubject[] | null } | null>> =>
  bookingRequest(
    'Appoint.appintmentList',
    { ...fields, page: 1, limit: 10_000 },
    { route: '/php/router/admin' },
  )

/** A service that a shop sells. */
export interface NamedService {
  id: string
  name: string
}

/** Adds services to bookable people, places or devices. `subjectIds` is a comma-separated list. */
export const makeServicesBookable = (
  subjectIds: string,
  services: NamedService[],
): Promise<ScriptReply<unknown>> =>
  bookingRequest(
    'Appoint.projectPushAppoints',
    { appoint_ids: subjectIds, project_list: JSON.stringify(services) },
    { httpMethod: 'POST', route: '/php/router/service' },
  )

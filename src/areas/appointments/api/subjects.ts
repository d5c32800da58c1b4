import { requestPHP as requestAdmin } from '@/api/util/admin'
import { requestPHP } from '@/api/util/asset'
import type { NewSubject, ShopSubject } from '../records/subject'

const route = '/php/router/admin'

/** By whom customers book a service, such as a member of the staff. */
export interface Subject {
  appoint_id: string
  appoint_name: string
}

/** The first twenty of a shop. */
export const appintmentList = (fields: { shop_id?: string; params?: { name: string } }) =>
  requestPHP<{ list?: Subject[] | null } | null>(
    'Appoint.appintmentList',
    { ...fields, page: 1, limit: 20 },
    { route },
  )

type Narrowed = { shop_id: string | undefined } | { params: { shopId: string | undefined } }

/** Subjects with what the shop knows about them. */
export const getSubjects = (fields: { page: number; limit: number } & Narrowed) =>
  requestAdmin<{ list?: ShopSubject[] | null; count?: number } | null>('Appoint.appintmentList', fields, {
    route,
  })

export const handleAppintment = (params: NewSubject) =>
  requestAdmin('Appoint.handleAppintment', { params }, { httpMethod: 'POST', route })

/** A service that customers book. */
export interface Project {
  id: string
  name: string
}

/** Lets customers book these service goods of these subjects, whose ids are joined by commas. */
export const projectPushAppoints = (appoint_ids: string, projects: Project[]) =>
  requestPHP(
    'Appoint.projectPushAppoints',
    { appoint_ids, project_list: JSON.stringify(projects) },
    { httpMethod: 'POST', route: '/php/router/service' },
  )

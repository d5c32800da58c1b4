import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { NewBookableSubjectPayload, ShopSubject } from '../records/bookableSubject'

const route = '/php/router/admin'

type ShopFilter = { shop_id: string | undefined } | { params: { shopId: string | undefined } }

/** Loads a page of the people, rooms and devices that customers of a shop can book. */
export const getBookableSubjects = (
  fields: { page: number; limit: number } & ShopFilter,
): Promise<ScriptReply<{ list?: ShopSubject[] | null; count?: number } | null>> =>
  scriptRequest('Appoint.appintmentList', fields, {
    route,
  })

export const handleAppintment = (params: NewBookableSubjectPayload) =>
  scriptRequest('Appoint.handleAppintment', { params }, { httpMethod: 'POST', route })

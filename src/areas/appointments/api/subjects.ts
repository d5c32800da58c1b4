import { scriptRequest } from '@/api/clients/signed'
import type { NewSubject, ShopSubject } from '../records/subject'

const route = '/php/router/admin'

type Narrowed = { shop_id: string | undefined } | { params: { shopId: string | undefined } }

/** By what a shop's customers book. */
export const getSubjects = (fields: { page: number; limit: number } & Narrowed) =>
  scriptRequest<{ list?: ShopSubject[] | null; count?: number } | null>('Appoint.appintmentList', fields, {
    route,
  })

export const handleAppintment = (params: NewSubject) =>
  scriptRequest('Appoint.handleAppintment', { params }, { httpMethod: 'POST', route })

/*
 * Sends the four requests that add a technician to a shop's partners or blacklist, or delete one
 * from them. They share route and fields and differ only in the method name.
 */
import { scriptRequest } from '@/api/clients/signed'
import { appointMethodNames as names } from './methods'

interface RelationFields {
  shop_id: string
  appoint_id: string | undefined
}

/**
 * Called once per export with the method name; callers pass only the fields.
 */
const createRelationRequest = (method: string) => (fields: RelationFields) =>
  scriptRequest(method, { ...fields }, { httpMethod: 'POST', route: '/php/router/admin' })

export const addCooperateTechnician = createRelationRequest(names.phpAdminAddCooperateTechnician)
export const delCooperateTechnician = createRelationRequest(names.phpAdminDelCooperateTechnician)
export const addBlacknameTechnician = createRelationRequest(names.phpAdminAddBlacknameTechnician)
export const delBlacknameTechnician = createRelationRequest(names.phpAdminDelBlacknameTechnician)

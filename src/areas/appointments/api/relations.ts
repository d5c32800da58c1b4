import { scriptRequest } from '@/api/clients/signed'
import { appointMethodNames as names } from './methods'

interface Between {
  shop_id: string
  appoint_id: string | undefined
}

const change = (method: string) => (fields: Between) =>
  scriptRequest(method, { ...fields }, { httpMethod: 'POST', route: '/php/router/admin' })

export const addCooperateTechnician = change(names.phpAdminAddCooperateTechnician)
export const delCooperateTechnician = change(names.phpAdminDelCooperateTechnician)
export const addBlacknameTechnician = change(names.phpAdminAddBlacknameTechnician)
export const delBlacknameTechnician = change(names.phpAdminDelBlacknameTechnician)

import { requestPHP } from '@/api/util/admin'
import { appointMethodNames as names } from './methods'

interface Between {
  shop_id: string
  appoint_id: string | undefined
}

const change = (method: string) => (fields: Between) =>
  requestPHP(method, { ...fields }, { httpMethod: 'POST', route: '/php/router/admin' })

export const addCooperateTechnician = change(names.phpAdminAddCooperateTechnician)
export const delCooperateTechnician = change(names.phpAdminDelCooperateTechnician)
export const addBlacknameTechnician = change(names.phpAdminAddBlacknameTechnician)
export const delBlacknameTechnician = change(names.phpAdminDelBlacknameTechnician)

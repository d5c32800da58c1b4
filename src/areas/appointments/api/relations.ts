import { requestPHP } from '@/api/util/admin'
import type { Code } from '@/common/codes'
import { appointMethodNames as names } from './methods'

interface Between {
  shop_id: string | undefined
  appoint_id: string | undefined
}

/** The new relation's id, where there is one. */
export interface Related {
  cooperate_id?: Code
  black_id?: Code
}

const change = (method: string) => (fields: Between) =>
  requestPHP<Related | null>(method, { ...fields }, { httpMethod: 'POST', route: '/php/router/admin' })

export const addCooperateTechnician = change(names.phpAdminAddCooperateTechnician)
export const delCooperateTechnician = change(names.phpAdminDelCooperateTechnician)
export const addBlacknameTechnician = change(names.phpAdminAddBlacknameTechnician)
export const delBlacknameTechnician = change(names.phpAdminDelBlacknameTechnician)

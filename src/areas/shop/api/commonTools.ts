import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

/** Puts these in the place of all that the user had chosen. */
export const setShopCommon = (ownTools: { menuId: string; stor: number }[]) =>
  restRequest({ url: '/upms/shop/r/common', method: 'POST', data: ownTools })

/** Tools that the user may choose from. */
export interface ToolMenuGroup {
  id: string
  name: string
  children: { id: string; label: string; icon: string; component: string }[]
}

export const getToolPermission = (): Promise<ReplyEnvelope<ToolMenuGroup[]>> =>
  restRequest({ url: '/upms/shop/r' })

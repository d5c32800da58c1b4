import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

/** Replaces the user's selection of tools on the workbench. */
export const setShopCommon = (ownTools: { menuId: string; stor: number }[]) =>
  restRequest({ url: '/upms/shop/r/common', method: 'POST', data: ownTools })

/** A group of tools that the user can choose from. */
export interface ToolMenuGroup {
  id: string
  name: string
  children: { id: string; label: string; icon: string; component: string }[]
}

export const getToolPermission = (): Promise<ReplyEnvelope<ToolMenuGroup[]>> =>
  restRequest({ url: '/upms/shop/r' })

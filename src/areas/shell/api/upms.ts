import { request } from '@/api/layers'
import type { Page, PagedReply } from '@/api/reply'
import { path } from '@/common/query'

export { getSysconfig as getSysconfigObj } from '@/api/system'

/** An entry of one of the back end's dictionaries. */
export interface DictEntry {
  value: string
  label: string
  id: string
}

export const getDictionaries = (type: 'admin_user_type' | 'pay_apply_cert_type') =>
  request<DictEntry[]>({ url: path`/upms/dict/type/${type}` })

/** A tool on the workbench. */
export interface CommonTool {
  id: string
  name: string
  /** The address of a picture. */
  icon: string
  /** The route of its page; where it is empty, `component` holds it. */
  path?: string
  component?: string
}

/** The tools that the user has chosen for the workbench. */
export const getShopCommon = (data: Page) =>
  request<PagedReply<CommonTool>>({ url: '/upms/shop/r/common', data })

/** The menu that the user may use: groups of tools. */
export interface MenuNode extends CommonTool {
  children?: MenuNode[]
}

export const GetMenu = () => request<MenuNode[]>({ url: '/upms/menu' })

/** The consumers' mini program in which earnings are paid out. */
export const getWxApp = (data: { id: string }) =>
  request<PagedReply<{ id: string; guideSubscribeLink?: string }>>({ url: '/weixin/wxapp/page', data })

import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import { config } from '@/config'
import { createEventChannel } from '@/platform/events'

export { getSysconfig as getSysconfigObj } from '@/api/system'

/** An entry of one of the back end's code tables, e.g. a type of identity document. */
export interface DictEntry {
  value: string
  label: string
  id: string
}

export const getDictionaries = (
  type: 'admin_user_type' | 'pay_apply_cert_type',
): Promise<ReplyEnvelope<DictEntry[]>> => restRequest({ url: path`/upms/dict/type/${type}` })

/** A tool on the workbench. */
export interface CommonTool {
  id: string
  name: string
  /** Address of the icon. */
  icon: string
  /** Route of the tool's page. If it is empty, `component` contains the route. */
  path?: string
  component?: string
  /** Position on the workbench, starting at 1. */
  sort?: number
}

export type ToolsChosenByUser = PagedReply<CommonTool>

export const getShopCommon = (data: Page): Promise<ReplyEnvelope<ToolsChosenByUser>> =>
  restRequest({ url: '/upms/shop/r/common', data })

/**
 * Emitted after the chosen tools are saved, so that the workbench reloads its tools. The user may already be back on the
 * workbench at this time.
 */
export const commonToolsChanged = createEventChannel()

/** An entry of the user's menu: a tool or a group of tools. */
export interface MenuNode extends CommonTool {
  children?: MenuNode[]
}

export const GetMenu = (): Promise<ReplyEnvelope<MenuNode[]>> => restRequest({ url: config.endpoints.menu })

/** A mini program of the tenant. */
export interface WxApp {
  id: string
  /** Type of the mini program. 2: wholesale mall. */
  appMode?: number
  /** Address of a page that explains to customers how to subscribe to notices. */
  guideSubscribeLink?: string
}

export const getWxApp = (
  data: { id: string } | (Page & { descs: 'create_time'; appType: 1 }),
): Promise<ReplyEnvelope<PagedReply<WxApp>>> => restRequest({ url: '/weixin/wxapp/page', data })

import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import { config } from '@/config'
import { createEventChannel } from '@/platform/events'

export { getSysconfig as getSysconfigObj } from '@/api/system'

/** An entry of one of the back end's dictionaries. */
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
  /** The address of a picture. */
  icon: string
  /** The route of its page; where it is empty, `component` holds it. */
  path?: string
  component?: string
  /** Its place, from 1. */
  sort?: number
}

/** A page of the tools that the user has chosen for the workbench. */
export type ToolsChosenByUser = PagedReply<CommonTool>

export const getShopCommon = (data: Page): Promise<ReplyEnvelope<ToolsChosenByUser>> =>
  restRequest({ url: '/upms/shop/r/common', data })

/** Emitted once they are stored, which can be after the user has gone back to the workbench. */
export const commonToolsChanged = createEventChannel()

/** The menu that the user may use: groups of tools. */
export interface MenuNode extends CommonTool {
  children?: MenuNode[]
}

export const GetMenu = (): Promise<ReplyEnvelope<MenuNode[]>> => restRequest({ url: config.endpoints.menu })

/** A mini program of the tenant. */
export interface WxApp {
  id: string
  /** 2 is the wholesale mall. */
  appMode?: number
  /** Where customers learn how to subscribe to its notices. */
  guideSubscribeLink?: string
}

export const getWxApp = (
  data: { id: string } | (Page & { descs: 'create_time'; appType: 1 }),
): Promise<ReplyEnvelope<PagedReply<WxApp>>> => restRequest({ url: '/weixin/wxapp/page', data })

import { guestRequest } from '@/api/clients/guest'
import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import { config } from '@/config'

export interface AppVersion {
  /** Compared with the installed version code. */
  version: number | string
  downloadLink?: string
  /** 1 installs it without asking. */
  forceUpdate?: number | string
  updateContent?: string
}

/** The newest release for a platform: 1 is Android, 2 any other. */
export const getUpdateApp = (type: 1 | 2): Promise<ReplyEnvelope<AppVersion | null>> =>
  guestRequest({
    url: '/mallapi/appVersion/latest',
    data: { type, tenantId: config.tenant_id, appId: config.appId },
    quiet: true,
  })

/** 1 suggests something, 2 complains, 3 is about anything else. */
export const userComplaint = (data: {
  type: 1 | 2 | 3
  title: string
  pictures: string[]
  content: string
}): Promise<ReplyEnvelope<unknown>> => restRequest({ url: '/mall/userComplaint', method: 'POST', data })

/** A code that opens a page of the consumers' mini program: a JPEG picture as Base64 text. */
export const getCTerminalSunCode = (data: {
  appId?: string
  scene: string
  page: string
}): Promise<ReplyEnvelope<string | null>> =>
  restRequest({
    url: '/weixin/wxqrcode/unlimited',
    method: 'POST',
    writes: false,
    data,
  })

export interface ShopIntroduction {
  /** HTML. */
  caseIntroduction?: string
}

export const shopinfosupplierGet = (shopId: string): Promise<ReplyEnvelope<ShopIntroduction | null>> =>
  restRequest({ url: path`/mall/shopinfosupplier/shop/${shopId}` })

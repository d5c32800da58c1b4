import { guestRequest } from '@/api/clients/guest'
import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import { config } from '@/config'

export interface AppVersion {
  /** Version code of the release. The app compares it with the installed version. */
  version: number | string
  downloadLink?: string
  /** 1: install the update without asking the user. */
  forceUpdate?: number | string
  updateContent?: string
}

/** Loads the latest release for a platform. 1: Android, 2: all other platforms. */
export const getUpdateApp = (type: 1 | 2): Promise<ReplyEnvelope<AppVersion | null>> =>
  guestRequest({
    url: '/mallapi/appVersion/latest',
    data: { type, tenantId: config.tenant_id, appId: config.appId },
    quiet: true,
  })

/** Sends feedback to the platform. 1: suggestion, 2: complaint, 3: other. */
export const userComplaint = (data: {
  type: 1 | 2 | 3
  title: string
  pictures: string[]
  content: string
}): Promise<ReplyEnvelope<unknown>> => restRequest({ url: '/mall/userComplaint', method: 'POST', data })

/**
 * Creates a QR code that opens a page of the customers' mini program. The response is a JPEG picture as Base64 text. `appId` is
 * only needed for another mini program than the one in the settings.
 */
export const getCTerminalSunCode = (data: {
  appId?: string
  scene: string
  page: string
}): Promise<ReplyEnvelope<string | null>> =>
  restRequest({
    url: '/weixin/wxqrcode/unlimited',
    method: 'POST',
    writes: false,
    data: { appId: config.c_terminal_AppId || undefined, ...data },
  })

export interface ShopIntroduction {
  /** Introduction of the shop as HTML. */
  caseIntroduction?: string
}

export const shopinfosupplierGet = (shopId: string): Promise<ReplyEnvelope<ShopIntroduction | null>> =>
  restRequest({ url: path`/mall/shopinfosupplier/shop/${shopId}` })

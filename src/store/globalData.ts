import { reactive } from 'vue'
import { config } from '@/config'

/** State that the whole app shares while it runs. */
export interface GlobalData {
  isShow: boolean
  access_token: string | null
  username: string | null
  user_id: string | null
  tenant_id: string | null
  /** Expiry of the access token in epoch milliseconds. */
  expires_in: number | null
  permissions: Record<string, true>
  /** CSS classes for the colours of navigation bars and main buttons. */
  bgColor: string
  themeColor: string
  /** Set this to true in the code to write a start-up log. The settings page then has a link to the log. */
  isDev: boolean
  /** Latitude of the position that the workbench has read. Latitude and longitude are 0 until the workbench reads it. */
  latitude: number
  longitude: number
  /** Payment link, shown to the customer at the counter as a QR code. */
  payCode: string
}

export const globalData = reactive<GlobalData>({
  isShow: config.isShow,
  access_token: null,
  username: null,
  user_id: null,
  tenant_id: null,
  expires_in: null,
  permissions: {},
  bgColor: 'bg-grrens',
  themeColor: 'bg-grrens',
  isDev: false,
  latitude: 0,
  longitude: 0,
  payCode: '',
})

/**
 * Whether the user has a permission. Call this while rendering, because the permissions only arrive after the first page is
 * shown.
 */
export const hasPermission = (permission: string): boolean => Boolean(globalData.permissions[permission])

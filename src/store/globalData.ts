import { reactive } from 'vue'
import { config } from '@/config'

/** What the whole app shares while it runs. */
export interface GlobalData {
  isShow: boolean
  access_token: string | null
  username: string | null
  user_id: string | null
  tenant_id: string | null
  /** When the token ends, in epoch milliseconds. */
  expires_in: number | null
  permissions: Record<string, true>
  /** Theme classes of bars and of main buttons. */
  bgColor: string
  themeColor: string
  /** Development switch: the start-up log is kept only while it is on. */
  isDev: boolean
  /** The last position that a page has taken; 0 before. */
  latitude: number
  longitude: number
  /** The link behind the code that a customer at the counter is shown to pay with. */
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

/** Whether the user has a right. They arrive after the first page, so ask where it is drawn. */
export const hasPermission = (permission: string): boolean => Boolean(globalData.permissions[permission])

import type { CurrentShop } from '@/store/records'
import type { SysUser } from '@/store/service'

/** What every workbench is drawn with. */
export interface WorkbenchProps {
  user: SysUser
  /** The name of the user's kind. */
  role: string
  shop: CurrentShop
  /** Of the service worker that the user is; empty until it is known. */
  workerId: string
}

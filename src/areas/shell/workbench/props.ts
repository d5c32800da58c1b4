import type { Loaded } from '@/components/requests/useRecord'
import type { StoredShop, WorkerRecord } from '@/store/records'
import type { SysUser } from '@/store/service'

/** What every workbench is drawn with. */
export interface WorkbenchProps {
  user: SysUser
  /** The name of the user's kind. */
  role: string
  shop: StoredShop
  /** How far that shop is: at the first start it comes after the page. */
  shopLoad: Readonly<Loaded<unknown>>
  /** The service worker that the user is. */
  worker: Readonly<Loaded<WorkerRecord>>
}

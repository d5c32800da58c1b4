import type { Loaded } from '@/components/requests/useRecord'
import type { StoredShop, WorkerRecord } from '@/store/records'
import type { SysUser } from '@/store/service'

export interface WorkbenchProps {
  user: SysUser
  /** Name of the user type, e.g. "shop owner". */
  role: string
  shop: StoredShop
  /** Loading state of the current shop. At the first start, the shop is loaded after the page is shown. */
  shopLoad: Readonly<Loaded<unknown>>
  /** Worker record of the signed-in user. */
  worker: Readonly<Loaded<WorkerRecord>>
}

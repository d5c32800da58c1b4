import { requireShopId } from '@/api/chosenShop'
import { unwrap } from '@/api/reply'
import { getShopInfo } from '@/api/shopInfo'
import type { ShopInfo } from '@/api/shopInfo'
import { rejectEmptyAfterData } from '@/components/forms/rejectEmptyAfterData'
import { useDraft } from '@/components/forms/useDraft'
import { useAction } from '@/components/requests/useAction'
import { toast } from '@/platform/dialogs'
import { backAfterDelay } from '@/platform/router'
import { currentShop, saveCurrentShop } from '@/store/records'
import { editShop } from './api/shopInfo'

/**
 * A form for a shop's whole record. Saving replaces what is stored, so there is nothing to save until the record has been
 * read.
 */
export function useShopForm(getShopId: () => string | undefined) {
  let id = ''
  const readShop = rejectEmptyAfterData(() => unwrap(getShopInfo(id)))
  const shop = useDraft<ShopInfo>(async () => {
    id ||= requireShopId(getShopId())
    const stored = (await readShop()) ?? ({} as ShopInfo)
    return { ...stored, id: stored.id || id }
  })

  /** `otherFields` are fields of the form that the record lacks. A colleague may have changed other things of it meanwhile. */
  const { act: save, busy } = useAction(async (otherFields?: Partial<ShopInfo>) => {
    const edited = { ...(await shop.latest()), ...otherFields }
    await unwrap(editShop(edited), '修改失败')
    updateCurrentShop(edited)
    toast('修改成功')
    await backAfterDelay(1000)
  })
  return { shop, save, busy }
}

/** The new name and picture of the current shop show at once. */
function updateCurrentShop({ id, name, imgUrl }: ShopInfo): void {
  const current = currentShop()
  // A dashboard of several shops bears the id of the first.
  if (current.id === id && !current.ids) saveCurrentShop({ ...current, name, imgUrl })
}

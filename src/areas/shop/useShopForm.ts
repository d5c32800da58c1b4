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
 * State of a form for a shop's record. The form can only be saved after the record has loaded, because saving replaces the whole
 * record.
 */
export function useShopForm(getShopId: () => string | undefined) {
  let id = ''
  const readShop = rejectEmptyAfterData(() => unwrap(getShopInfo(id)))
  const shop = useDraft<ShopInfo>(async () => {
    id ||= requireShopId(getShopId())
    const stored = (await readShop()) ?? ({} as ShopInfo)
    return { ...stored, id: stored.id || id }
  })

  /**
   * Saves the shop, merged with changes that colleagues have made in the meantime. `otherFields` are fields that the loaded
   * record doesn't contain.
   */
  const { act: save, busy } = useAction(async (otherFields?: Partial<ShopInfo>) => {
    const edited = { ...(await shop.latest()), ...otherFields }
    await unwrap(editShop(edited), '修改失败')
    updateCurrentShop(edited)
    toast('修改成功')
    await backAfterDelay(1000)
  })
  return { shop, save, busy }
}

/** Updates the name and picture of the current shop, so that the app shows them at once. */
function updateCurrentShop({ id, name, imgUrl }: ShopInfo): void {
  const current = currentShop()
  // If `ids` is set, the user has selected a dashboard of several shops, which keeps its own name.
  if (current.id === id && !current.ids) saveCurrentShop({ ...current, name, imgUrl })
}

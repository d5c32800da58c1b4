import { taken } from '@/api/reply'
import { editShop } from '@/api/shopInfo'
import type { ShopInfo } from '@/api/shopInfo'
import { currentShop, saveCurrentShop } from '@/store/records'

/**
 * Stores a shop's whole record. Where it is the current shop, its new name and picture show at once. `failed` is for the
 * user to read before the reason of a refusal.
 */
export async function saveShop(shop: ShopInfo, failed?: string): Promise<void> {
  await taken(editShop(shop), failed)
  const current = currentShop()
  // A dashboard of several shops bears the id of the first.
  if (current.id !== shop.id || current.ids) return
  saveCurrentShop({ ...current, name: shop.name, imgUrl: shop.imgUrl })
}

import type { Code } from '@/common/codes'
import { open } from '@/platform/router'

/**
 * Opens a poster for the goods. The poster's QR code leads customers to the shop that sells the goods, even if the user has
 * selected another shop.
 */
export const openGoodsPoster = (goods: {
  id: string
  name: string
  price?: Code | null
  imgUrl?: string | null
  shopId?: string
  shopName?: string | null
}) =>
  open('adminPackage/pages/tgCode/index', {
    ...goods,
    price: goods.price ?? '',
    imgUrl: goods.imgUrl ?? '',
    shopId: goods.shopId ?? '',
    shopName: goods.shopName ?? '',
    poster: true,
  })

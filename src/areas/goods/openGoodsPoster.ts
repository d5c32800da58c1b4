import type { Code } from '@/common/codes'
import { open } from '@/platform/router'

/** Opens the poster of goods with the code of their shop, whichever is worked in, for customers to scan. */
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

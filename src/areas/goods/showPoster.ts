import type { Code } from '@/common/codes'
import { open } from '@/platform/router'

/** Opens the poster of goods with the shop's code, for customers to scan. */
export const showPoster = (goods: {
  id: string
  name: string
  price?: Code | null
  imgUrl?: string | null
  shopName?: string | null
}) =>
  open('adminPackage/pages/tgCode/index', {
    ...goods,
    price: goods.price ?? '',
    imgUrl: goods.imgUrl ?? '',
    shopName: goods.shopName ?? '',
    poster: true,
  })

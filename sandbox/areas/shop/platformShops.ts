import { refuse } from '../../framework/refusal.ts'
import { sampleIdGenerator, samplePicturePath } from '../../framework/values.ts'
import type { Shop } from './shops.ts'

const id = sampleIdGenerator('platformshop')
const shop = (name: string, imgUrl = '') => ({ id: id(), name, imgUrl })

/** Shops of other tenants. They have no users in the local back end, and are only needed as partners of the sample shops. */
export const shopsOfOtherTenants = {
  tea: shop('明前茶舍（平江路店）', samplePicturePath('tea')),
  bakery: shop('晨光烘焙工坊', samplePicturePath('bread')),
  dumplings: shop('石湖饺子馆', samplePicturePath('dumplings')),
  books: shop('童心书屋', samplePicturePath('book')),
  nails: shop('指尖美甲工作室', samplePicturePath('polish')),
  juice: shop('蜜橙果汁吧'),
}

export const withShopsOfOtherTenants = (
  ownShops: readonly Shop[],
): { id: string; name: string; imgUrl: string }[] => [...ownShops, ...Object.values(shopsOfOtherTenants)]

export const findPlatformShop = (
  ownShops: readonly Shop[],
  id: string,
): { id: string; name: string; imgUrl: string } =>
  withShopsOfOtherTenants(ownShops).find((shop) => shop.id === id) ?? refuse('店铺不存在')

import { refuse } from '../../frame/refusal.ts'
import { idGenerator, picture } from '../../frame/values.ts'
import type { Shop } from './shops.ts'

const id = idGenerator('platformshop')
const shop = (name: string, imgUrl = '') => ({ id: id(), name, imgUrl })

/** Shops of other tenants. Nobody works in them here: one only meets them as joint shops. */
export const neighbours = {
  tea: shop('明前茶舍（平江路店）', picture('tea')),
  bakery: shop('晨光烘焙工坊', picture('bread')),
  dumplings: shop('石湖饺子馆', picture('dumplings')),
  books: shop('童心书屋', picture('book')),
  nails: shop('指尖美甲工作室', picture('polish')),
  juice: shop('蜜橙果汁吧'),
}

export const platformShops = (ownShops: readonly Shop[]) => [...ownShops, ...Object.values(neighbours)]

export const platformShop = (ownShops: readonly Shop[], id: string) =>
  platformShops(ownShops).find((shop) => shop.id === id) ?? refuse('店铺不存在')

import type { EndpointGroup } from '../../api.ts'
import type { Fields } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { samplePicturePath } from '../../framework/values.ts'
import { canManageShop } from './canManageShop.ts'
import type { Shop } from './shops.ts'

const idents = ['base', 'takeOut', 'delivery', 'operating', 'orderSet']

const toStoredPicture = (name: string) => ({
  url: samplePicturePath(name),
  response: { link: samplePicturePath(name) },
})

/**
 * Creates sample settings of a shop. Some fields, e.g. `packingFee`, can only be changed on a computer. The app has to keep them.
 */
const sampleBlocks = (shop: Shop, majorId: string): Record<string, Fields> => ({
  base: {
    shopLogoUrl: shop.imgUrl,
    shopName: shop.name,
    status: '1',
    majorId,
    major: [majorId],
    consume: '48',
    scope: '3',
    businessTime: '0',
    openTimes: [1, 2, 3, 4, 5].map((saleDate) => ({ saleDate, businessTime: '08:00-22:00', isChoose: 1 })),
    phone: shop.phone,
    images: [samplePicturePath('shopfront'), shop.imgUrl],
    qualifications: [toStoredPicture('voucher'), { url: samplePicturePath('shopfront') }],
    tableCount: 24,
  },
  takeOut: {
    autoOrder: 1,
    mealTime: '20',
    minPrice: '15',
    takeOutTime: 1,
    notice: '下单满 49 元免配送费',
    noteLabel: '少盐#不要香菜#多给餐具',
    book: 1,
    bookMaxDay: '3',
    startTime01: '10:00',
    endTime01: '20:30',
    bookTime: '10:00—20:30',
    bookInterval: 1,
    weeks: [1, 2, 3, 4, 5],
    bookNum: '12',
    packingFee: '1.5',
  },
  delivery: { rain1Money: '2', rain2Money: '5', type: 'kg', kg1Money: '1', kg2Money: '3', riderTip: true },
  operating: { fanPages: true },
})

/** Endpoints for the settings of a shop. Only the first sample shop has stored settings. */
export const shopSettingEndpoints: EndpointGroup = (api, { categories, shops }) => {
  const [first] = shops.rows
  const blocks = new Map(
    Object.entries(sampleBlocks(first!, categories.rows[0]!.id)).map(([ident, block]) => [
      `${first!.id} ${ident}`,
      block,
    ]),
  )
  /** Returns a block of a shop's settings. If the shop has never saved its basic settings ("base"), returns default values. */
  const findBlock = ({ id, name }: Shop, ident: string | undefined): Fields | undefined =>
    blocks.get(`${id} ${ident}`) ?? (ident === 'base' ? { shopName: name, status: '1' } : undefined)

  api.get('/tvxmall/foodshopset/getSetByShopIdAndType', ({ query: { ident, shopId } }) =>
    findBlock(shops.get(shopId), ident),
  )
  api.post<{ shopId: string; ident: string; data: string }>(
    '/tvxmall/foodshopset/saveOrUpdate',
    ({ user, body: { shopId, ident, data } }) => {
      if (!idents.includes(ident)) refuse('设置类型不存在')
      if (!canManageShop(user, shops.get(shopId))) refuse('没有修改门店设置的权限')
      blocks.set(`${shopId} ${ident}`, JSON.parse(data))
    },
  )
  api.get('/mall/foodshopset/updateBusinessStatus', ({ user, query: { shopId, status } }) => {
    const shop = shops.get(shopId)
    if (!canManageShop(user, shop)) refuse('没有开关店的权限')
    blocks.set(`${shop.id} base`, { ...findBlock(shop, 'base'), status })
  })
}

/*
 * Builds the starting rows of the business card table from users, shops and goods. A user's place
 * in the filtered staff list decides which optional parts of the card are filled, so the samples
 * show both full and sparse cards. The row shape is exported as a type on which the card endpoints
 * build.
 */
import { sampleIdGenerator, pickCyclic, samplePicturePath } from '../../framework/values.ts'
import type { Store } from '../../store.ts'

interface Recommended {
  goods_id: string
  goods_name: string
  goods_price: number
  goods_image: string
}

/**
 * Creates sample business cards: one for each user in each of the user's shops. Administrators have none. The user "salon" has
 * none either, so that developers can try out creating a card.
 */
export function sampleBusinessCards({ goods, shops, users }: Store) {
  const id = sampleIdGenerator('businesscard')
  const staff = users.rows.filter(({ type, username }) => type !== '1' && username !== 'salon')
  // `n` counts users, not cards, so a user's cards in two shops follow the same pattern. For n = 2
  // there are no pictures and no message, but an address, up to three goods of that shop and 64
  // views.
  return staff.flatMap((user, n) =>
    user.shopIds.map((shop_id) => {
      const shop = shops.get(shop_id)
      // The email has "#" in place of "@", because the endpoint that saves cards refuses an email
      // with "@".
      return {
        id: id(),
        user_id: user.id,
        shop_id,
        avatar: user.avatar,
        name: user.nickName,
        phone: user.phone,
        weixin_code: `wx_${user.username}`,
        email: user.email.replace('@', '#'),
        status: '1',
        if_show: '1',
        user_image: n % 3 ? '' : [samplePicturePath('shopfront'), samplePicturePath('promotion')].join(','),
        shop_msg:
          n % 4
            ? ''
            : `${shop.name}开业八年，做街坊的生意。\n\n每天清晨到货，当天的不过夜；会员可以提前一天预订，也可以送到楼下。公司团购、节日礼盒请直接打电话。\n\n地址就在地铁口出来左手边，门口有一块黑板。`,
        shop_name: shop.name,
        shop_role: pickCyclic(['店长', '销售部 · 高级顾问', '配送'], n),
        address: n % 2 ? '' : shop.address,
        recommend_goods: '1',
        back_image: '',
        if_show_weixin: '-1',
        goods: goods.rows
          .filter((one) => one.shopId === shop_id && n % 2 === 0)
          .slice(0, 3)
          .map((one): Recommended => ({
            goods_id: one.id,
            goods_name: one.name,
            goods_price: Number(one.priceDown),
            goods_image: one.picUrls[0] ?? '',
          })),
        views: 12 * n + 40,
      }
    }),
  )
}

export type BusinessCard = ReturnType<typeof sampleBusinessCards>[number]

/*
 * Registers the script endpoints that list, show, like, create and edit business cards and their
 * recommended goods. Cards are rows of a shared table, while likes are in a map that is built when
 * the endpoints are registered and lives as long as they do. Ids from requests are turned into
 * text before they are compared, since the rows hold them as text.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginateForScript } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import type { BusinessCard } from './cards.samples.ts'

interface CardReference {
  shop_id: string
  card_id: string
  user_id: string
}

export const businessCardEndpoints: EndpointGroup = (api, { businessCards, users }) => {
  /**
   * People who like each business card, by the card's id. The latest like is last. In the sample data, all users like the first
   * card.
   */
  const likes = new Map(
    businessCards.rows.map(({ id, shop_id }, n) => {
      // Later cards get zero to three likes from users outside the card's shop: the card at n = 3
      // gets up to three, the one at n = 4 none.
      const strangers = users.rows.filter((user) => !user.shopIds.includes(shop_id))
      const some = n ? strangers.slice(0, n % 4) : users.rows
      return [id, some.map((user) => ({ user_id: user.id, avatar: user.avatar, user_name: user.nickName }))]
    }),
  )
  // A card created after registration has no entry in the map until its first like, so the
  // fallback is an empty list.
  const likesOf = (id: string) => likes.get(id) ?? []
  // Works on a copy, so the stored card keeps its goods and views.
  const viewOf = (card: BusinessCard) => ({ ...card, goods: undefined, views: undefined })

  api.script<{ shop_id: string; page: number; limit: number }>(
    'education.card_cardList',
    ({ fields: { shop_id, ...page } }) =>
      paginateForScript(
        businessCards.rows
          .filter((card) => ['', '-1', card.shop_id].includes(String(shop_id)) && card.if_show === '1')
          .map(viewOf),
        page,
      ),
  )

  api.script<{ shop_id: string; id?: string; user_id?: string }>(
    'education.card_showCard',
    ({ fields: { shop_id, id, user_id } }) => {
      // An `id` takes precedence. Without one, user and shop together identify the card.
      const card =
        businessCards.rows.find((one) =>
          id ? one.id === String(id) : one.user_id === String(user_id) && one.shop_id === String(shop_id),
        ) ?? refuse('名片不存在')
      // Counts this visit before the reply is built, so a card with 40 views reports 41.
      card.views++
      return {
        info: viewOf(card),
        goods_list: card.goods,
        likeCount: likesOf(card.id).length,
        viewCount: card.views,
      }
    },
  )

  // Counts the likes by this one user, so it tells whether the user has liked the card. The total
  // is `likeCount` in the reply of `card_showCard`.
  api.script<CardReference>('education.card_getLikeCount', ({ fields: { card_id, user_id } }) => ({
    count: likesOf(String(card_id)).filter((like) => like.user_id === String(user_id)).length,
  }))
  api.script<CardReference>('education.card_getLikeList', ({ fields: { card_id } }) => ({
    list: likesOf(String(card_id)),
  }))
  api.script<CardReference & { avatar: string; user_name: string }>(
    'education.card_likeCard',
    ({ fields: { card_id, user_id, avatar, user_name } }) => {
      const { id } = businessCards.get(String(card_id))
      const before = likesOf(id)
      // `refuse` does not return, so a second like by the same user never reaches the line that
      // stores it.
      if (before.some((like) => like.user_id === String(user_id))) refuse('您已经点过赞了')
      likes.set(id, [...before, { user_id: String(user_id), avatar, user_name }])
    },
  )

  api.script<BusinessCard & { owner?: number }>('education.card_createCard', ({ fields }) => {
    const { id, user_id, shop_id, avatar, name, phone, weixin_code, email } = fields
    if (email.includes('@')) refuse('邮箱格式错误')
    // Goods, views and address are left out, so saving the form cannot overwrite them.
    const own = {
      ...{ avatar, name, phone, weixin_code, email, shop_id: String(shop_id), user_id: String(user_id) },
      status: String(fields.status),
      if_show: String(fields.if_show),
      user_image: fields.user_image,
      shop_msg: fields.shop_msg,
      shop_name: fields.shop_name,
      shop_role: fields.shop_role,
      recommend_goods: fields.recommend_goods,
      back_image: fields.back_image,
      if_show_weixin: fields.if_show_weixin,
    }
    // An id means an edit. It returns here, because the check for an existing card below would
    // find the card itself.
    if (id) return { id: businessCards.change({ ...own, id: String(id) }).id }
    if (!users.rows.some((user) => user.id === own.user_id)) refuse('用户不存在')
    if (businessCards.rows.some((one) => one.user_id === own.user_id && one.shop_id === own.shop_id))
      refuse('您已经有名片了')
    return { id: businessCards.add({ ...own, address: '', goods: [], views: 0 }).id }
  })

  api.script<CardReference>(
    'education.card_goodsList',
    ({ fields }) => businessCards.get(String(fields.card_id)).goods,
  )
  api.script<CardReference & { goods_list: string }>(
    'education.card_saveGoods',
    ({ fields: { card_id, goods_list } }) => {
      const card = businessCards.get(String(card_id))
      const { action, ...goods } = JSON.parse(goods_list) as BusinessCard['goods'][number] & {
        action: string
      }
      const others = card.goods.filter((one) => one.goods_id !== String(goods.goods_id))
      // Equal lengths mean that the item is not on the card yet. With ten goods, saving one of
      // them again leaves nine others and passes, while an eleventh is refused.
      if (action === '1' && card.goods.length >= 10 && others.length === card.goods.length)
        refuse('最多推荐10件商品')
      // A saved item moves to the end of the list. Any action other than "1" removes it.
      businessCards.change({
        id: card.id,
        goods: action === '1' ? [...others, { ...goods, goods_id: String(goods.goods_id) }] : others,
      })
    },
  )
}

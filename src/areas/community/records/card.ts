import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import type { Code } from '@/common/codes'

/** What a member of the staff tells about himself. */
export interface BusinessCard {
  id?: string
  user_id?: Code | null
  shop_id?: Code | null
  avatar?: string | null
  name?: string | null
  phone?: Code | null
  weixin_code?: string | null
  /** Stored with "#" for "@". */
  email?: string | null
  /** 1 for listed cards, like `if_show`. */
  status?: Code | null
  if_show?: Code | null
  /** Addresses of pictures, joined by ",". */
  user_image?: string | null
  shop_msg?: string | null
  shop_name?: string | null
  shop_role?: string | null
  address?: string | null
  recommend_goods?: Code | null
  back_image?: string | null
  if_show_weixin?: Code | null
}

export interface CardGoods {
  goods_id: string
  goods_name?: string | null
  goods_price?: Code | null
  goods_image?: string | null
}

/** Goods of the shop as a card recommends them. */
export const toCardGoods = ({ id, name, priceDown, picUrls }: GoodsSpu): CardGoods => ({
  goods_id: id,
  goods_name: name,
  goods_price: priceDown,
  goods_image: picUrls?.[0] ?? '',
})

export const decodeCardEmail = ({ email }: BusinessCard): string => (email ?? '').replaceAll('#', '@')
/** Keyboards put a space behind an address that they complete. */
export const encodeCardEmail = (email: string): string => email.trim().replaceAll('@', '#')
export const cardPictures = ({ user_image }: BusinessCard): string[] =>
  (user_image ?? '').split(',').filter(Boolean)

/** A card with what stands below it. */
export interface ShownCard {
  info: BusinessCard
  goods_list?: CardGoods[] | null
  likeCount?: Code | null
  viewCount?: Code | null
}

/** As a phone's address book keeps him. That has no place for a WeChat id which all phones know. */
export const toPhoneContact = (card: BusinessCard) => ({
  picture: card.avatar,
  name: card.name ?? '',
  phone: card.phone,
  email: decodeCardEmail(card),
  company: card.shop_name,
  title: card.shop_role,
  note: [card.weixin_code && `微信号：${card.weixin_code}`, card.shop_msg].filter(Boolean).join('\n'),
})

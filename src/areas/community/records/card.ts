import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import type { Code } from '@/common/codes'
import { findPhoneNumber } from '@/platform/dialler'

/** Business card of a staff member. */
export interface BusinessCard {
  id?: string
  user_id?: Code | null
  shop_id?: Code | null
  avatar?: string | null
  name?: string | null
  phone?: Code | null
  weixin_code?: string | null
  /** Email address with "#" instead of "@". */
  email?: string | null
  /** 1: the card is shown in the list of business cards. `if_show` has the same meaning. */
  status?: Code | null
  if_show?: Code | null
  /** Comma-separated addresses of pictures. */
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

/** Converts goods of the shop to the format in which a business card recommends them. */
export const toCardGoods = ({ id, name, priceDown, picUrls }: GoodsSpu): CardGoods => ({
  goods_id: id,
  goods_name: name,
  goods_price: priceDown,
  goods_image: picUrls?.[0] ?? '',
})

export const decodeCardEmail = ({ email }: BusinessCard): string => (email ?? '').replaceAll('#', '@')
/**
 * Converts an email address to the back end's format, e.g. "a@b.cn" → "a#b.cn". Removes the space that phone keyboards add after
 * an address.
 */
export const encodeCardEmail = (email: string): string => email.trim().replaceAll('@', '#')
export const cardPictures = ({ user_image }: BusinessCard): string[] =>
  (user_image ?? '').split(',').filter(Boolean)

/** A business card with its recommended goods and its numbers of likes and views. */
export interface ShownCard {
  info: BusinessCard
  goods_list?: CardGoods[] | null
  likeCount?: Code | null
  viewCount?: Code | null
}

/**
 * Converts a business card to a contact for the phone's address book. The WeChat id is added to the note, because not every phone
 * has a field for it.
 */
export const toPhoneContact = (card: BusinessCard) => ({
  picture: card.avatar,
  name: card.name ?? '',
  phone: findPhoneNumber(String(card.phone ?? '')),
  email: decodeCardEmail(card),
  company: card.shop_name,
  title: card.shop_role,
  note: [card.weixin_code && `微信号：${card.weixin_code}`, card.shop_msg].filter(Boolean).join('\n'),
})

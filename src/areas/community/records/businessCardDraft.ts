import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { fillMissingFields } from '@/common/json'
import { validateMobile } from '@/common/texts'
import { cardPictures, decodeCardEmail, encodeCardEmail } from './card'
import type { BusinessCard } from './card'

const emptyFields = {
  avatar: '' as string | undefined,
  name: '',
  phone: '',
  weixin_code: '',
  status: '1' as Code,
  if_show: '1' as Code,
  shop_msg: '',
  shop_name: '',
  shop_role: '',
  recommend_goods: '1' as Code,
  back_image: '',
  if_show_weixin: '-1' as Code,
}
const fields = Object.keys(emptyFields) as (keyof typeof emptyFields)[]

/**
 * Draft of a business card. Stored cards have "#" instead of "@" in the email address, and the pictures as comma-separated text.
 */
export type BusinessCardDraft = typeof emptyFields & {
  /** Missing for a new card. */
  id?: string
  user_id: string
  shop_id: string
  email: string
  user_image: string[]
}

/** Converts a business card to a draft. A stored card keeps its shop, a new card is assigned to the shop in `owner`. */
export const toBusinessCardDraft = (
  card: BusinessCard,
  owner: Pick<BusinessCardDraft, 'user_id' | 'shop_id'>,
): BusinessCardDraft => ({
  id: card.id,
  ...owner,
  ...(card.shop_id && { shop_id: String(card.shop_id) }),
  ...fillMissingFields(Object.fromEntries(fields.map((field) => [field, card[field]])), emptyFields),
  email: decodeCardEmail(card),
  user_image: cardPictures(card),
})

/** Whether the text is a valid email address. "#" isn't allowed, because stored business cards use "#" instead of "@". */
const isEmail = (text: string) => /^[^\s@#]+@[^\s@#]+\.[^\s@#.]+$/.test(text)

/** Returns the errors of a business card, in the order in which the user sees them. */
export const validateBusinessCard = ({ phone, email, ...card }: BusinessCardDraft): FieldErrors => ({
  avatar: !card.avatar && '请设置头像',
  name: !card.name && '请设置名片姓名',
  shop_name: !card.shop_name && '请设置店铺名称',
  shop_role: !card.shop_role && '请设置部门及岗位',
  phone: phone ? !validateMobile(phone) && '联系电话有误' : '请设置联系电话',
  weixin_code: !card.weixin_code && '请设置微信号',
  email: email ? !isEmail(email.trim()) && '邮箱地址有误' : '请设置邮箱地址',
})

/**
 * Converts a draft to the fields of the request. The back end adds a new card if `id` is missing. `owner: 1` marks a card without
 * a shop.
 */
export const toBusinessCardPayload = ({ id, ...card }: BusinessCardDraft) => ({
  ...(id && { id }),
  ...card,
  email: encodeCardEmail(card.email),
  user_image: card.user_image.join(),
  ...(!card.shop_id && { owner: 1 as const }),
})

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

/** A card as its owner fills it in: with the address that he writes, and his pictures as a list. */
export type BusinessCardDraft = typeof emptyFields & {
  /** A card that is still to be made has none. */
  id?: string
  user_id: string
  shop_id: string
  email: string
  user_image: string[]
}

/** `owner` says whose card it is, and in which shop. A stored one stays in its shop. */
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

/** One of its own "#" would come back as another address. */
const isEmail = (text: string) => /^[^\s@#]+@[^\s@#]+\.[^\s@#.]+$/.test(text)

/** In the order in which the user is told. */
export const validateBusinessCard = ({ phone, email, ...card }: BusinessCardDraft): FieldErrors => ({
  avatar: !card.avatar && '请设置头像',
  name: !card.name && '请设置名片姓名',
  shop_name: !card.shop_name && '请设置店铺名称',
  shop_role: !card.shop_role && '请设置部门及岗位',
  phone: phone ? !validateMobile(phone) && '联系电话有误' : '请设置联系电话',
  weixin_code: !card.weixin_code && '请设置微信号',
  email: email ? !isEmail(email.trim()) && '邮箱地址有误' : '请设置邮箱地址',
})

/** Without an `id` it becomes a new card. `owner` says that it has no shop. */
export const toBusinessCardPayload = ({ id, ...card }: BusinessCardDraft) => ({
  ...(id && { id }),
  ...card,
  email: encodeCardEmail(card.email),
  user_image: card.user_image.join(),
  ...(!card.shop_id && { owner: 1 as const }),
})

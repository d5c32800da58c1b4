import { sampleIdGenerator, pickCyclic, samplePicturePath, pseudoRandom } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { isBookableUser } from './subjects.samples.ts'

const words = [
  '从业八年，擅长根据脸型设计发型，染烫前先做发质检测。',
  '国家高级美容师，护理手法轻柔，熟悉敏感肌肤。',
  '瑜伽与肩颈调理双证，带过三百多名学员。',
]

export function sampleTechnicianProfiles({ shops, users }: Store) {
  const id = sampleIdGenerator('appointtechnician')
  return users.rows.filter(isBookableUser).map((user, index) => ({
    id: id(),
    add_user_id: user.id,
    user_id: user.id,
    shop_id: user.shopId,
    shop_name: shops.get(user.shopId).name,
    phone_tel: user.phone,
    picture: user.avatar,
    avatar: user.avatar,
    /** 0: unknown, 1: male, 2: female. */
    gender: index % 3 === 1 ? 2 : 1,
    age: String(26 + pseudoRandom(index, 20)),
    email: user.email,
    province_code: '320000',
    province_name: '江苏省',
    city_code: '320500',
    city_name: '苏州市',
    district_code: '320508',
    district_name: '姑苏区',
    profession_picture: [samplePicturePath('voucher')],
    discription: pickCyclic(words, index),
    contact_name: '沈桂兰',
    contact_tel: '13962108830',
    real_name: user.nickName,
    identity_card: '320501199003078811',
    /** Two pictures of the identity card: the side with the emblem, then the side with the portrait. */
    identity_card_picture: [samplePicturePath('card'), samplePicturePath('card')],
    /** 1: approved, 2: rejected. */
    status: 1,
    score: 4 + pseudoRandom(index, 10) / 10,
    /** Price of a consultation in yuan. 0 if no price is set. */
    price: index % 2 ? 0 : 30 + 10 * pseudoRandom(index, 5),
    is_close: 0,
  }))
}

export type TechnicianProfileRow = ReturnType<typeof sampleTechnicianProfiles>[number]

import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { fillMissingFields } from '@/common/json'
import { hasIdentityNumberFormat } from '@/common/texts'

/** Addresses of a technician's pictures. In requests, the addresses are joined by commas. */
export interface Pictures {
  /** Photos of the technician. */
  picture: string[]
  /** Pictures of certificates. */
  profession_picture: string[]
  identity_card_picture: string[]
}

type WithJoinedPictures<Form extends Pictures> = Omit<Form, keyof Pictures> & Record<keyof Pictures, string>

export const withJoinedPictures = <Form extends Pictures>(form: Form): WithJoinedPictures<Form> => ({
  ...form,
  picture: form.picture.join(),
  profession_picture: form.profession_picture.join(),
  identity_card_picture: form.identity_card_picture.join(),
})

interface Region {
  province_code: string
  province_name: string
  city_code: string
  city_name: string
  district_code: string
  district_name: string
}

export const toRegionFields = ({ names, codes }: { names: string[]; codes: string[] }): Region => {
  const [province_name = '', city_name = '', district_name = ''] = names
  const [province_code = '', city_code = '', district_code = ''] = codes
  return { province_code, province_name, city_code, city_name, district_code, district_name }
}

export const emptyRegion = toRegionFields({ names: [], codes: [] })

interface ProfileFields extends Region {
  id?: Code
  /** 0: unknown, 1: male, 2: female. */
  gender: Code
  age: string
  email: string
  shop_name: string
  phone_tel: string
  /** Skills of the technician. */
  project: ({ project: string } | null)[]
  discription: string
  contact_name: string
  contact_tel: string
  real_name: string
  identity_card: string
}

/** A technician's profile, as returned by the back end. */
export type TechnicianRecord = Partial<ProfileFields> & {
  /** Id of the user who created the profile. Missing if there is no profile yet. */
  add_user_id?: Code | null
  /** Addresses of the photos, separated by commas, or "0" without photos. */
  picture?: string | null
  avatar?: string | null
  profession_picture?: string[] | null
  /** Two pictures of the identity card: the side with the emblem, then the side with the portrait. */
  identity_card_picture?: string[] | null
}

/** A technician's profile while the user edits it. */
export type TechnicianProfile = ProfileFields & Pictures

export type TechnicianProfilePayload = WithJoinedPictures<TechnicianProfile>

export const genders = [
  { id: 1, name: '男' },
  { id: 2, name: '女' },
]

const emptyProfile: ProfileFields = {
  gender: 0,
  age: '',
  email: '',
  ...emptyRegion,
  shop_name: '',
  phone_tel: '',
  project: [],
  discription: '',
  contact_name: '',
  contact_tel: '',
  real_name: '',
  identity_card: '',
}

function photoAddresses({ picture, avatar }: TechnicianRecord) {
  const photos = picture && picture !== '0' ? picture : (avatar ?? '')
  return photos.split(',').filter(Boolean)
}

/** Converts a technician's stored profile to a draft for the form. A new profile starts with the user's phone number. */
export function toTechnicianProfileDraft(
  record: TechnicianRecord | null | undefined,
  phone_tel: string | undefined,
): TechnicianProfile {
  const stored = record?.add_user_id ? record : { phone_tel }
  const [emblem = '', portrait = ''] = stored.identity_card_picture ?? []
  return {
    ...fillMissingFields(stored, emptyProfile),
    picture: photoAddresses(stored),
    // If there are no certificates, the back end can return a list with an empty text, which is removed.
    profession_picture: (stored.profession_picture ?? []).filter(Boolean),
    identity_card_picture: [emblem, portrait],
  }
}

/** Joins the names of province, city and district. Some cities have no districts, so the last name can be empty. */
export const regionText = ({ province_name, city_name, district_name }: Region): string =>
  [province_name && `${province_name}-`, city_name && `${city_name}-`, district_name].join('')

export const validateTechnicianProfile = (profile: TechnicianProfile): FieldErrors => ({
  picture: !profile.picture.length && '请上传个人正面照',
  age: !profile.age && '请填写年龄',
  gender: !is(profile.gender, 1, 2) && '请选择性别',
  profession_picture: !profile.profession_picture.length && '请上传资质证书/职业证书',
  real_name: !profile.real_name && '请填写真实姓名',
  identity_card: !hasIdentityNumberFormat(profile.identity_card) && '身份证号码有误',
  identity_card_picture: !profile.identity_card_picture.every(Boolean) && '请上传身份证正反面图片',
})

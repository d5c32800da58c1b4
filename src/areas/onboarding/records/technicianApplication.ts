import {
  emptyRegion,
  toRegionFields,
  withJoinedPictures,
} from '@/areas/appointments/records/technicianProfile'
import type { Pictures } from '@/areas/appointments/records/technicianProfile'
import type { FieldErrors } from '@/common/fieldErrors'
import { validateMobile } from '@/common/texts'
import type { PickedRegion } from '@/components/pickers/RegionSheet.vue'
import { config } from '@/config'
import type { TechnicianApplication } from '../api/technicians'

/** Draft of a technician's application, in which pictures are still lists. */
type TechnicianForm = Omit<TechnicianApplication, keyof Pictures | 'temp_account'> & Pictures

export const newTechnicianApplication = (): TechnicianForm => ({
  picture: [],
  gender: 1,
  age: '',
  ...emptyRegion,
  discription: '',
  shop_id: config.firstShop.id,
  shop_name: config.firstShop.name,
  phone_tel: '',
  profession_picture: [],
  contact_name: '',
  contact_tel: '',
  real_name: '',
  identity_card: '',
  identity_card_picture: [],
  temp_secret: '',
})

export const genders = [
  { value: 1, label: '男' },
  { value: 0, label: '女' },
] as const

/** Region that the region picker shows first: codes of the province, city and district. */
export const firstRegion = ['44', '4401', '440106']

/**
 * Converts a selected region to the fields of an application. In applications, a province's code has two digits and a city's code
 * four.
 */
export const toApplicationRegion = ({ names, codes }: PickedRegion) =>
  toRegionFields({ names, codes: codes.map((code, level) => code.slice(0, 2 * level + 2)) })

export const validateTechnicianApplication = (form: TechnicianForm): FieldErrors => ({
  picture: !form.picture.length && '请上传个人正面照！',
  age: !form.age && '年龄不能为空！',
  region: !form.province_code && '请选择地区',
  shop_name: !form.shop_name && '请选择门店',
  phone_tel: form.phone_tel ? !validateMobile(form.phone_tel) && '请输入正确的手机号码' : '请输入手机号码',
  profession_picture: !form.profession_picture.length && '请上传资质证书或职业证书',
  real_name: !form.real_name && '请输入真实姓名',
  temp_secret: !form.temp_secret && '请输入登录密码',
})

export const toTechnicianApplicationPayload = (form: TechnicianForm): TechnicianApplication => ({
  ...withJoinedPictures(form),
  temp_account: form.phone_tel,
})

import type { FieldErrors } from '@/common/fieldErrors'
import { validateMobile } from '@/common/texts'
import { newBusinessLocation } from './businessLocation'
import { validateRequired } from './validateRequired'

/** The shop that somebody applies for in his own name. */
export const newPersonalShopApplication = () => ({
  imgUrl: '',
  name: '',
  ...newBusinessLocation(),
  openTime: '',
  endTime: '',
  enable: '1',
  password: '',
  /** That of the applicant's account in the mall. */
  phone: '',
  realName: '',
  idCard: '',
})

export type PersonalShopApplication = ReturnType<typeof newPersonalShopApplication>

export const validatePersonalShopApplication = (shop: PersonalShopApplication): FieldErrors => ({
  ...validateRequired(shop, { name: '请输入店铺名称', $area: '请选择地区', password: '请输入账户密码' }),
  phone: !validateMobile(shop.phone) && '手机号码不正确',
  ...validateRequired(shop, { realName: '请输入真实姓名', idCard: '请输入身份证号' }),
})

import type { FieldErrors } from '@/common/fieldErrors'
import { validateMobile } from '@/common/texts'
import { newBusinessLocation } from './businessLocation'
import { validateRequired } from './validateRequired'

/** Creates an empty application for the shop of a person without a company. */
export const newPersonalShopApplication = () => ({
  imgUrl: '',
  name: '',
  ...newBusinessLocation(),
  openTime: '',
  endTime: '',
  enable: '1',
  password: '',
  /** Phone number of the applicant's account in the consumer mall. */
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

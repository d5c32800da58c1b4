import { isEmpty } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { CourseFeePackage, FeeSpec } from './school'

type BillingType = 1 | 2 | 3

/** Names of the billing types in the form. Lists use the names from `billingTypeText` instead. */
export const billingTypeNames: Readonly<Record<BillingType, string>> = {
  1: '课时计费',
  2: '按期计费',
  3: '按时间计费',
}
export const billingTypeText = ({ take_type }: CourseFeePackage): string =>
  ({ 1: '按课时计费', 2: '按期计费' })[String(take_type)] ?? '按时间计费'

export const highestPackagePrice = (feePackage?: CourseFeePackage): number | undefined =>
  feePackage?.list?.length ? Math.max(...feePackage.list.map(({ price }) => Number(price))) : undefined

/** Returns the class hours and prices of a fee package, to distinguish packages with the same name. */
export const packageSpecsText = ({ list }: CourseFeePackage): string =>
  (list ?? [])
    .map(({ class_hours, price }) => (Number(class_hours) ? `${class_hours}课时 ￥${price}` : `￥${price}`))
    .join('、')

export const hourDeductionNames: Readonly<Record<1 | 2, string>> = { 1: '考勤动态消课', 2: '不需要消课' }

export const newFeeSpec = (): FeeSpec => ({
  menu_name_child: '',
  price: '',
  class_hours: '',
  reduce_class_type: '',
})

export const newFeePackage = () => ({
  menu_name: '',
  take_type: '' as BillingType | '',
  list: [newFeeSpec()],
})

export const validateFeePackage = ({
  menu_name,
  take_type,
  list,
}: ReturnType<typeof newFeePackage>): FieldErrors => ({
  menu_name: !menu_name && '请输入套餐名称',
  take_type: !take_type && '请选择套餐收费方式',
  ...Object.fromEntries(
    list.flatMap((spec, at) =>
      Object.entries(spec).map(([field, value]) => [`${at}.${field}`, isEmpty(value) && '请完善套餐规格']),
    ),
  ),
})

import type { Category } from '@/areas/goods/records/category'
import { isNumericOrEmpty } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import type { StoredPicture } from '@/components/uploads/useUploads'
import { toFullWeek } from './openingHours'
import type { OpenDay } from './openingHours'

/** What customers see of a shop. */
export interface BaseSettings {
  shopLogoUrl?: string
  shopName?: string
  /** On while the shop is open for business. */
  status?: Switch
  majorId?: string
  /** The path to the category from the top of the platform's tree. */
  major?: string[] | null
  consume?: string
  /** In kilometres. */
  scope?: string
  /** On for a shop that never closes, whatever its `openTimes`. */
  businessTime?: Switch
  openTimes?: OpenDay[] | null
  phone?: string
  images?: string[]
  qualifications?: StoredPicture[]
}

/** Two colleagues may have changed the hours of different days. */
export const settingRules: MergeRules = { keyOf: ({ id, saleDate }) => id ?? saleDate }

const emptyBaseSettings: BaseSettings = {
  shopLogoUrl: '',
  shopName: '',
  majorId: '',
  major: [],
  consume: '',
  scope: '',
  phone: '',
  images: [],
  qualifications: [],
}

export const validateBaseSettings = ({
  shopLogoUrl,
  shopName,
  scope,
  images,
}: BaseSettings): FieldErrors => ({
  shopLogoUrl: !shopLogoUrl && '请选择店铺logo',
  shopName: !shopName && '请输入店铺名称',
  scope: (isEmpty(scope) || !isNumericOrEmpty(scope)) && '请输入经营范围',
  images: !images?.length && '请选择店内环境照片',
})

/** What is stored: switches as texts, and of the days those with periods. */
export function toBaseSettingsPayload(settings: BaseSettings): BaseSettings {
  const { majorId, major, status, businessTime, openTimes } = settings
  return {
    ...emptyBaseSettings,
    ...settings,
    // Somebody else may have stored a longer path.
    major: major?.length || !majorId ? (major ?? []) : [majorId],
    status: isOn(status) ? '1' : '0',
    businessTime: isOn(businessTime) ? '1' : '0',
    openTimes: toFullWeek(openTimes).filter((day) => day.businessTime),
  }
}

/** The names on the way to the shop's category. One that the tree lacks has only its id. */
export function categoryPathText(tree: readonly Category[], { majorId, major }: BaseSettings): string {
  const names: string[] = []
  let level: readonly Category[] | null | undefined = tree
  for (const id of major ?? []) {
    const category: Category | undefined = level?.find((one) => is(one.id, id))
    if (!category) break
    names.push(category.name)
    level = category.children
  }
  return names.join('/') || (majorId ?? '')
}

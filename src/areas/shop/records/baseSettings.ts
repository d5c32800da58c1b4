import type { Category } from '@/areas/goods/records/category'
import { isUnsignedNumberOrEmpty } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import type { StoredPicture } from '@/components/uploads/useUploads'
import { toFullWeek } from './openingHours'
import type { OpenDay } from './openingHours'

/** Settings of a shop that customers can see. */
export interface BaseSettings {
  shopLogoUrl?: string
  shopName?: string
  /** Whether the shop is open for business. */
  status?: Switch
  majorId?: string
  /** Ids of the shop's category and its parents, top level first. */
  major?: string[] | null
  consume?: string
  /** Service area of the shop in kilometres. */
  scope?: string
  /** Whether the shop is always open. In this case, `openTimes` is ignored. */
  businessTime?: Switch
  openTimes?: OpenDay[] | null
  phone?: string
  images?: string[]
  qualifications?: StoredPicture[]
}

/** Merges list entries by id or weekday, because two colleagues may have changed the opening hours of different days. */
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
  scope: (isEmpty(scope) || !isUnsignedNumberOrEmpty(scope)) && '请输入经营范围',
  images: !images?.length && '请选择店内环境照片',
})

/** Converts the settings to the stored format. Switches become texts, and days without periods are left out. */
export function toBaseSettingsPayload(settings: BaseSettings): BaseSettings {
  const { majorId, major, status, businessTime, openTimes } = settings
  return {
    ...emptyBaseSettings,
    ...settings,
    // Keep the stored path of categories, because it can have more levels than the single category that this form selects.
    major: major?.length || !majorId ? (major ?? []) : [majorId],
    status: isOn(status) ? '1' : '0',
    businessTime: isOn(businessTime) ? '1' : '0',
    openTimes: toFullWeek(openTimes).filter((day) => day.businessTime),
  }
}

/** Returns the names of the shop's category and its parents, joined by "/". Returns the id if the category is unknown. */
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

/*
 * Supplies the empty form for a new enterprise and checks its required fields.
 */
import type { FieldErrors } from '@/common/fieldErrors'
import type { PickedPlace } from '@/components/pickers/PlaceSheet.vue'
import type { PickedRegion } from '@/components/pickers/RegionSheet.vue'

/** Returns an empty enterprise form. `logo` and `photos` hold picture URLs. */
export const newEnterprise = () => ({
  logo: undefined as string | undefined,
  name: '',
  diqu: undefined as PickedRegion | undefined,
  mapLoca: undefined as Pick<PickedPlace, 'latitude' | 'longitude'> | undefined,
  address: '',
  companyIndustry: '',
  /** 1: general taxpayer, 2: not a general taxpayer. */
  taxpayer: '' as number | '',
  legalPerson: '',
  introduction: '',
  photos: [] as string[],
})

/**
 * Follows from the initial values, hence their casts: without its cast, `logo` couldn't take a URL
 * later.
 */
export type Enterprise = ReturnType<typeof newEnterprise>

/**
 * A filled field gets false instead of a message. Spaces alone don't count as a name or address.
 * Logo, taxpayer, legal person, introduction and photos may stay empty.
 */
export const validateEnterprise = ({
  name,
  diqu,
  mapLoca,
  address,
  companyIndustry,
}: Enterprise): FieldErrors => ({
  name: !name.trim() && '请输入企业名称信息',
  diqu: !diqu && '请选择城市',
  mapLoca: !mapLoca && '请选择位置',
  address: !address.trim() && '请输入详细地址',
  companyIndustry: !companyIndustry && '请选择行业归属',
})

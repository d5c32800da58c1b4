import { areaList } from '@vant/area-data'

/** A province, city or district. Pages load the regions with `useRegions` only when they need them, because the data is large. */
export interface Region {
  /** Region code of six digits. */
  value: string
  label: string
  children: Region[]
}

/** Region codes as [province, city, district]. */
export type RegionCodes = readonly (string | number)[]

export const CodeToText: Readonly<Record<string, string>> = {
  ...areaList.province_list,
  ...areaList.city_list,
  ...areaList.county_list,
}

export const regionData: readonly Region[] = buildTree(CodeToText)

/** Builds a tree from region codes in ascending order, where each province is followed by its cities and districts. */
function buildTree(names: Readonly<Record<string, string>>) {
  const provinces: Region[] = []
  for (const [value, label] of Object.entries(names)) {
    const cities = provinces.at(-1)?.children
    const siblings = /0000$/.test(value) ? provinces : /00$/.test(value) ? cities : cities?.at(-1)?.children
    siblings?.push({ value, label, children: [] })
  }
  return provinces
}

/** Summary of the selected districts: "江苏省-全部城市" for a whole province, "江苏省-苏州市-部分区域" for some districts of a city. */
type DistrictSummary = string

export function codeTotext(
  chosenDistricts: readonly RegionCodes[] | null | undefined,
  mode?: undefined,
): DistrictSummary[]
export function codeTotext(
  chosenDistricts: readonly RegionCodes[] | null | undefined,
  mode: 'text',
): DistrictSummary | []
export function codeTotext(
  chosenDistricts: readonly RegionCodes[] | null | undefined,
  mode?: 'text',
): DistrictSummary | DistrictSummary[] {
  if (!Array.isArray(chosenDistricts?.[0])) return []
  const chosen = new Set(chosenDistricts.flat().map(String))
  const isChosen = ({ value }: Region) => chosen.has(value)
  const isWhole = ({ children }: Region) => children.every(isChosen)

  const texts = regionData
    .filter(isChosen)
    .flatMap(({ label: province, children: cities }) =>
      cities.every(isWhole)
        ? `${province}-全部城市`
        : cities
            .filter(isChosen)
            .map((city) => `${province}-${city.label}${isWhole(city) ? '' : '-部分区域'}`),
    )
  return mode === 'text' ? texts.join('、') : texts
}

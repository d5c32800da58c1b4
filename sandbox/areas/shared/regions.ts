import { type Region, regionData } from '../../../src/common/regions.ts'
import type { EndpointGroup } from '../../api.ts'

const toApiRegion = ({ value: code, label: name, children }: Region): object => ({
  code,
  name,
  children: children.map(toApiRegion),
})

export const regionEndpoints: EndpointGroup = (api) => {
  api.get('/mall/region/get3LevelData', () => regionData.map(toApiRegion))
}

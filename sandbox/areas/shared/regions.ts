import { type Region, regionData } from '../../../src/common/regions.ts'
import type { Part } from '../../app.ts'

const named = ({ value: code, label: name, children }: Region): object => ({
  code,
  name,
  children: children.map(named),
})

export const regions: Part = (api) => {
  api.get('/mall/region/get3LevelData', () => regionData.map(named))
}

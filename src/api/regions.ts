import { restRequest } from './clients/rest'

export interface Region {
  name: string
  code: string
  children?: Region[] | null
}

/** The provinces with their cities and districts. */
export const get3LevelData = () => restRequest<Region[] | null>({ url: '/mall/region/get3LevelData' })

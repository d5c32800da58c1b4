import { restRequest } from './clients/rest'
import type { ReplyEnvelope } from './reply'

export interface Region {
  name: string
  code: string
  children?: Region[] | null
}

/** Loads all provinces with their cities and districts. */
export const get3LevelData = (): Promise<ReplyEnvelope<Region[] | null>> =>
  restRequest({ url: '/mall/region/get3LevelData' })

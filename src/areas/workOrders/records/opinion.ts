import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** The customer's possible opinions of the work, with the back end's codes. */
const opinions = { 非常满意: 3, 满意: 2, 不满意: 1 } as const

export type Opinion = keyof typeof opinions

export const allOpinions = Object.keys(opinions) as Opinion[]
export const opinionToCode = (opinion: Opinion): 1 | 2 | 3 => opinions[opinion]
export const opinionFromCode = (code: Code | null | undefined): Opinion | undefined =>
  allOpinions.find((opinion) => is(code, opinions[opinion]))

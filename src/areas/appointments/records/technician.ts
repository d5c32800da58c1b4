import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'

/** Somebody whom customers book, as any shop can see him. */
export interface Technician {
  appoint_id: string
  name?: string | null
  avatar?: string | null
  phone_tel?: string | null
  /** Out of five; none until somebody has evaluated him. */
  score?: Code | null
  /** The projects that he is good at. */
  skill?: string | null
  /** 1 for a man. */
  gender?: Code | null
  age?: Code | null
  city_name?: string | null
  district_name?: string | null
  /** Pictures of his certificates. */
  profession_picture?: string[] | null
  discription?: string | null
  /** How the shop that asks stands to him. */
  cooperate_id?: Code | null
  black_id?: Code | null
}

/** Whether there is a relation with this id: "0" stands for none, too. */
export const hasRelation = (relationId: Code | null | undefined): boolean =>
  !isEmpty(relationId) && !is(relationId, 0)

/** What a customer says of whoever has served him. */
export interface Evaluation {
  id: string
  avatar?: string | null
  user_name?: string | null
  /** 0 to 5. */
  stars?: Code | null
  /** Their addresses, joined by semicolons. */
  picture?: string | null
  comment?: string | null
  updated_at?: string | null
}

export const evaluationPictures = ({ picture }: Evaluation): string[] =>
  (picture ?? '').split(';').filter(Boolean)

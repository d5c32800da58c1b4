import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'

/** A technician whom customers can book. Technicians are visible to all shops. */
export interface Technician {
  appoint_id: string
  name?: string | null
  avatar?: string | null
  phone_tel?: string | null
  /** Average rating, up to 5. Empty or 0 without reviews. */
  score?: Code | null
  /** Names of the services that the technician is good at. */
  skill?: string | null
  /** 1: male, other values: female. */
  gender?: Code | null
  age?: Code | null
  city_name?: string | null
  district_name?: string | null
  /** Pictures of the technician's certificates. */
  profession_picture?: string[] | null
  discription?: string | null
  /** Id of the partnership between the current shop and the technician. Empty or "0" if there isn't one. */
  cooperate_id?: Code | null
  black_id?: Code | null
}

/**
 * Whether a relation between shop and technician exists, e.g. a partnership. Without one, the back end returns an empty id or
 * "0".
 */
export const hasRelation = (relationId: Code | null | undefined): boolean =>
  !isEmpty(relationId) && !is(relationId, 0)

/** A customer's review of a worker. */
export interface Evaluation {
  id: string
  avatar?: string | null
  user_name?: string | null
  /** Number of stars, 0 to 5. */
  stars?: Code | null
  /** Picture addresses, separated by semicolons. */
  picture?: string | null
  comment?: string | null
  updated_at?: string | null
}

export const evaluationPictures = ({ picture }: Evaluation): string[] =>
  (picture ?? '').split(';').filter(Boolean)

import type { Code } from '@/common/codes'

/** Where somebody picks up what he has ordered. */
export interface PickUpPoint {
  id: string
  name?: string | null
  phone?: string | null
  province?: string | null
  city?: string | null
  area?: string | null
  address?: string | null
  longitude?: Code | null
  latitude?: Code | null
  /** In kilometres. */
  distance?: Code | null
}

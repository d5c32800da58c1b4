import type { Code } from '@/common/codes'

/** Place where a customer picks up an order. */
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
  /** Distance in kilometres. */
  distance?: Code | null
}

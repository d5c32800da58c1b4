import type { Code } from '@/common/codes'

interface FaultyDevice {
  device_name?: string | null
  device_sn?: string | null
}

/** What a customer reports about a device that doesn't work. */
export interface FaultApply {
  id: string
  user_id: string
  device_info?: FaultyDevice | null
  content?: string | null
  /** Addresses joined by commas. */
  img_url?: string | null
  /** 0 waits for a decision, 1 is approved, -1 rejected. */
  status?: Code | null
  add_time?: string | null
  /** The site and where it lies. */
  dt_name?: string | null
  address?: string | null
}

/** In lists the device is JSON text. */
export type ListedFaultApply = Omit<FaultApply, 'device_info'> & { device_info?: string | null }

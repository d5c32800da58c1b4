import { config, isAppOf } from '@/config'

/** What the deployment has work orders for; every page of the area differs by it. */
export interface Edition {
  /** Repairs of installed devices, not services that a mall has sold. */
  isRepair: boolean
  /** The workers are engineers: more is asked of them, and prices are none of their business. */
  isEngineers: boolean
}

export const edition: Edition = { isRepair: !config.isShow, isEngineers: isAppOf('engineerTenantId') }

/** What whoever does the work is called. */
export const workerTitle = edition.isEngineers ? '工程师' : '师傅'

export const notAWorkerMessage = `您还不是${workerTitle}`

import { config, isAppOf } from '@/config'

/** Settings that adapt the work order pages to the kind of work, e.g. to repairs. */
export interface Edition {
  /** Whether the orders are repairs of installed devices, and not services sold in the shop. */
  isRepair: boolean
  /** Whether the workers are engineers. Engineers enter more details and see fewer prices. */
  isEngineers: boolean
}

export const edition: Edition = { isRepair: !config.isShow, isEngineers: isAppOf('engineerTenantId') }

/** Job title of the workers in the app's texts. */
export const workerTitle = edition.isEngineers ? '工程师' : '师傅'

export const notAWorkerMessage = `您还不是${workerTitle}`

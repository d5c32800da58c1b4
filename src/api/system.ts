import { restRequest } from './clients/rest'
import type { ReplyEnvelope } from './reply'

/** Settings of a tenant, by key. */
interface Sysconfig {
  appointment: {
    /** Whether shops can offer an order to all technicians. One of the technicians then accepts the order. */
    allowRobOrder?: boolean
    /** Whether shops can offer an order to technicians of cooperating shops. */
    allowAddShareTechnician?: boolean
    /** Whether shops can assign an order to a certain technician. */
    enableShareTechnician?: boolean
    /**
     * If the first entry is "share" or "baby", technicians start and end services in the app. Otherwise, the shop scans the
     * customer's QR code.
     */
    modes?: string[] | null
  }
  /** Languages of the app. The first one is the tenant's default language. */
  'internationalization.config': { lans: { value: string }[] }
  /**
   * `bindMpAppId` is the id of the customers' mini program (an app inside WeChat). Its record contains the address of the page
   * about subscribing to notices.
   */
  myzone: { bindMpAppId?: string }
}

export const getSysconfig = <Key extends keyof Sysconfig>(data: {
  key: Key
}): Promise<ReplyEnvelope<Sysconfig[Key] | null>> => restRequest({ url: '/upms/sysconfig/obj/value', data })

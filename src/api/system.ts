import { restRequest } from './clients/rest'
import type { ReplyEnvelope } from './reply'

/** What a tenant can configure, by key. */
interface Sysconfig {
  appointment: {
    /** Orders may go to a pool that all technicians grab from. */
    allowRobOrder?: boolean
    /** The same for those of shops that work together. */
    allowAddShareTechnician?: boolean
    /** Shopkeepers assign orders themselves. */
    enableShareTechnician?: boolean
    /** The first one counts: in "share" and "baby" the app starts and ends each service, elsewhere a code is scanned. */
    modes?: string[] | null
  }
  /** The first language is the tenant's own. */
  'internationalization.config': { lans: { value: string }[] }
  /** Where earnings go: the consumers' mini program. */
  myzone: { bindMpAppId?: string }
}

export const getSysconfig = <Key extends keyof Sysconfig>(data: {
  key: Key
}): Promise<ReplyEnvelope<Sysconfig[Key] | null>> => restRequest({ url: '/upms/sysconfig/obj/value', data })

import { readFileSync } from 'node:fs'

/** What the sandbox reads of the settings that the app is served with. */
export interface Settings {
  tenant_id: string
  /** The 16 characters with which the app encrypts passwords. */
  securityKey: string
  /** Base64 of the app's client id, a colon and its secret. */
  clientCredential: string
  /** The keys of the sorted signature: the main one, and that of the clients which single packages have. */
  signingKey: string
  packageSigningKey: string
  /** What makes the tenant's key of the utility signature. */
  utilityKey: { multiplier: number; addend: number; suffix: string }
  map_global_key: string
  /** The tenant, if technicians serve for many shops there. */
  technicianTenantId?: string
  /** What customers are told when their goods are ready. */
  pickUpNotice?: { templateCode: string }
  /** Under which name contracts are kept. */
  signingMarket: string
}

/** Whoever sends this cookie has a local back end to himself, one for each of its values. */
export const backEndCookie = 'own-back-end'

export const defaultSettings = (): Record<string, unknown> =>
  JSON.parse(readFileSync(new URL('settings.json', import.meta.url), 'utf8'))

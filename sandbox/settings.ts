import { readFileSync } from 'node:fs'

/** The part of the app's settings that the local back end needs, e.g. to check signatures. */
export interface Settings {
  tenant_id: string
  /** AES key with which the app encrypts passwords, 16 characters. */
  securityKey: string
  /** Credential of the app: "client id:secret" in Base64. Sent before the user has signed in. */
  clientCredential: string
  /**
   * Key for signing requests, e.g. about prints. `packageSigningKey` is only for requests about community posts, courses and
   * examinations.
   */
  signingKey: string
  packageSigningKey: string
  /** Values for computing a signing key from the tenant's id. This key signs e.g. requests about bookings and deliveries. */
  utilityKey: { multiplier: number; addend: number; suffix: string }
  map_global_key: string
  /** Id of the tenant whose technicians start and end services in the app. */
  technicianTenantId?: string
  /** Template of the SMS that tells customers that their order is ready for pick-up. */
  pickUpNotice?: { templateCode: string }
  /** Name by which the service for signing contracts identifies this platform. */
  signingMarket: string
}

/** Cookie that selects the local back end. Each browser test has its own value, and therefore its own back end. */
export const backEndCookie = 'own-back-end'

export const defaultSettings = (): Record<string, unknown> =>
  JSON.parse(readFileSync(new URL('settings.json', import.meta.url), 'utf8'))

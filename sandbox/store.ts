import { type Access, createAccess } from './access.ts'
import * as tables from './areas/tables.ts'
import type { Settings } from './settings.ts'

/** The records that several areas share, and who may ask for them. */
export type Store = { settings: Settings; access: Access } & {
  [Name in keyof typeof tables]: ReturnType<(typeof tables)[Name]>
}

/** Samples refer to each other, so each kind is made when another one first asks for it. */
export function createStore(settings: Settings): Store {
  const store = { settings } as Store
  for (const [name, make] of Object.entries(tables)) {
    let made: unknown
    Object.defineProperty(store, name, { enumerable: true, get: () => (made ??= make(store)) })
  }
  return { ...store, access: createAccess(settings, store.users) }
}

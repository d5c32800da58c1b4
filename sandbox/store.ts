import { type Access, createAccessControl } from './access.ts'
import * as tables from './areas/tables.ts'
import type { Settings } from './settings.ts'

/** Data of the local back end: the tables that several areas use, the settings and the access checks. */
export type Store = { settings: Settings; access: Access } & {
  [Name in keyof typeof tables as RecordsName<Name>]: ReturnType<(typeof tables)[Name]>
}

/**
 * Derives a table's name in the store from the name of its function. E.g. `createGoodsTable` and `createGoods` both become
 * `goods`.
 */
type RecordsName<Name extends string> = Name extends `create${infer Records}`
  ? Uncapitalize<Records extends `${infer Rows}Table` ? Rows : Records>
  : Name
const recordsName = (name: string) =>
  name.replace(/^create(\w)(\w*?)(Table)?$/, (_, first: string, rest: string) => first.toLowerCase() + rest)

/** Creates the store. If the sample data of a table refer to another table, the other table is created first. */
export function createStore(settings: Settings): Store {
  const store = { settings } as Store
  for (const [name, make] of Object.entries(tables)) {
    let made: unknown
    Object.defineProperty(store, recordsName(name), { enumerable: true, get: () => (made ??= make(store)) })
  }
  return { ...store, access: createAccessControl(settings, store.users) }
}

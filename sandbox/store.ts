import { type Access, createAccessControl } from './access.ts'
import * as tables from './areas/tables.ts'
import type { Settings } from './settings.ts'

/** The records that several areas share, and who may ask for them. */
export type Store = { settings: Settings; access: Access } & {
  [Name in keyof typeof tables as RecordsName<Name>]: ReturnType<(typeof tables)[Name]>
}

/** `createGoodsTable` and `createGoods` both make `store.goods`. */
type RecordsName<Name extends string> = Name extends `create${infer Records}`
  ? Uncapitalize<Records extends `${infer Rows}Table` ? Rows : Records>
  : Name
const recordsName = (name: string) =>
  name.replace(/^create(\w)(\w*?)(Table)?$/, (_, first: string, rest: string) => first.toLowerCase() + rest)

/** Samples refer to each other, so each kind is made when another one first asks for it. */
export function createStore(settings: Settings): Store {
  const store = { settings } as Store
  for (const [name, make] of Object.entries(tables)) {
    let made: unknown
    Object.defineProperty(store, recordsName(name), { enumerable: true, get: () => (made ??= make(store)) })
  }
  return { ...store, access: createAccessControl(settings, store.users) }
}

import { AsyncLocalStorage } from 'node:async_hooks'
import { refuse } from './refusal.ts'
import { newId, timeText } from './values.ts'

export type Fields = Record<string, unknown>
export type Query = Record<string, string>

export interface Row {
  id: string
  createTime?: string
  updateTime?: string
}

/** Who has signed in, as far as records care: a kind of user, and the shops that he works for. */
export interface Caller {
  type: string
  shopIds: string[]
}

const callers = new AsyncLocalStorage<Caller | void>()

/** Answers a request. What it changes, it changes for whoever has sent it; without a `caller`, for the platform itself. */
export const runAs = <Answer>(caller: Caller | void, answer: () => Answer): Answer =>
  callers.run(caller, answer)

/** The shops that a record belongs to. The services name them differently. */
const shopIdsOfRecord = (row: object): string[] =>
  ['shopId', 'shop_id', 'shopIds', 'belongId', 'activeShopId', 'passiveShopId', 'afhalenId']
    .flatMap((field) => (row as Fields)[field] as string | string[])
    .filter(Boolean)
    .map(String)

/** Whether the caller may change this record, and sees it where a list is for his shops only. */
export function canAccess(row: object): boolean {
  const caller = callers.getStore()
  if (!caller || caller.type === '1') return true
  const shops = shopIdsOfRecord(row)
  return !shops.length || shops.some((shop) => caller.shopIds.includes(shop))
}

/** Not to be looked for in the records. Back ends differ in how they name a page and its length. */
const paging = ['current', 'page', 'currentPage', 'size', 'limit', 'perPage']

/** What people type is looked for inside these fields; all others must be equal. */
const searchableFields = /(name|title|phone|orderNo)$/i

/** The data board's pseudo shop that stands for all shops of the tenant. */
const ALL_SHOPS = '-1'

/**
 * Filters by the query's fields and sorts by `descs` and `ascs`, which name fields in snake_case.
 * Empty values, and fields that no row has, filter nothing.
 */
export function filterAndSort<R extends object>(rows: readonly R[], { descs, ascs, ...query }: Fields): R[] {
  const filters = Object.entries(query)
    .map(([field, wanted]) => [field, String(wanted ?? '')] as const)
    .filter(
      ([field, wanted]) =>
        wanted &&
        !paging.includes(field) &&
        !(field === 'shopId' && wanted === ALL_SHOPS) &&
        rows.some((row) => field in row),
    )
  const found = rows.filter((row) => filters.every(([field, wanted]) => matches(row, field, wanted)))
  if (ascs) sortBy(found, String(ascs), 1)
  // Of records of the same second the last one written comes first.
  if (descs) sortBy(found.reverse(), String(descs), -1)
  return found
}

const valueOf = (row: object, field: string) => (row as Fields)[field] ?? ''

function matches(row: object, field: string, wanted: string): boolean {
  const text = String(valueOf(row, field))
  return searchableFields.test(field) ? text.includes(wanted) : wanted.split(',').includes(text)
}

function sortBy(rows: object[], column: string, direction: 1 | -1): void {
  // The script services' own fields are written like columns.
  const isField = rows.some((row) => column in row)
  const field = isField ? column : column.replace(/_(\w)/g, (_, letter: string) => letter.toUpperCase())
  rows.sort((a, b) => {
    const [one, other] = [valueOf(a, field), valueOf(b, field)]
    if (typeof one === 'number' && typeof other === 'number') return direction * (one - other)
    return direction * (String(one) < String(other) ? -1 : String(one) > String(other) ? 1 : 0)
  })
}

export function paginate<R extends object>(rows: readonly R[], query: Fields) {
  const found = filterAndSort(rows, query)
  const current = Number(query.current ?? query.page ?? query.currentPage) || 1
  const size = Number(query.size ?? query.limit ?? query.perPage) || 10
  return {
    records: found.slice((current - 1) * size, current * size),
    total: found.length,
    size,
    current,
    pages: Math.ceil(found.length / size),
  }
}

/** Pages of rows as the script service gives them. */
export function paginateForScript<Row>(
  rows: readonly Row[],
  { page, limit }: { page?: number; limit?: number },
): { list: Row[]; count: number; pageCount: number } {
  const size = Number(limit) || 10
  const at = ((Number(page) || 1) - 1) * size
  return { list: rows.slice(at, at + size), count: rows.length, pageCount: Math.ceil(rows.length / size) }
}

/**
 * Records of one kind, kept while the sandbox runs.
 * Whoever has signed in writes those of his own shops, or all if `isWritableByEveryShop`.
 * `complete` runs on every record written, the samples too, and fills in what a back end works out itself.
 */
export function createTable<Written extends Row, R extends Written = Written>(
  samples: Written[],
  complete: (row: Written) => R = (row) => row as R,
  { isWritableByEveryShop = false, hasShopsAsRows = false } = {},
) {
  const rows = samples.map(complete)
  const get = (id: unknown): R => rows.find((row) => row.id === id) ?? refuse('数据不存在')
  const checked = (row: R): R =>
    isWritableByEveryShop || canAccess(hasShopsAsRows ? { shopId: row.id } : row)
      ? row
      : refuse('没有该门店的权限')
  /** For what changes with a record, or before it. */
  const getIfAllowed = (id: unknown): R => checked(get(id))
  /** Fields that are not given keep their value. */
  function change(fields: object): R {
    const row = getIfAllowed((fields as Row).id)
    return Object.assign(row, checked(complete({ ...row, ...fields, updateTime: timeText() })))
  }
  return {
    rows,
    get,
    getIfAllowed,
    add(fields: object): R {
      const now = timeText()
      const written = { ...fields, id: newId(), createTime: now, updateTime: now } as unknown as Written
      const row = checked(complete(written))
      rows.push(row)
      return row
    },
    change,
    /** Takes the place of the whole record: what isn't given is gone. */
    replace(fields: object): R {
      const row = getIfAllowed((fields as Row).id)
      const written = { ...fields, createTime: row.createTime, updateTime: timeText() } as Written
      const whole = checked(complete(written))
      for (const field of Object.keys(row)) delete row[field as keyof R]
      return Object.assign(row, whole)
    },
    /** Changes a record that still stands as expected, so that nothing is done twice. A list names several states. */
    changeIf(
      id: unknown,
      expected: { [Field in keyof R]?: R[Field] | readonly R[Field][] },
      fields: Partial<Written>,
      refusal = '当前状态不能进行此操作',
    ): R {
      const row = get(id)
      for (const [field, states] of Object.entries(expected))
        if (![states].flat().includes(valueOf(row, field))) refuse(refusal)
      return change({ ...fields, id: row.id })
    },
    remove(id: unknown): boolean {
      rows.splice(rows.indexOf(getIfAllowed(id)), 1)
      return true
    },
  }
}

export type Table<R extends Row> = ReturnType<typeof createTable<R, R>>

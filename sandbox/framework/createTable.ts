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

/** The user who sends a request, reduced to the fields that access checks need. */
export interface Caller {
  type: string
  shopIds: string[]
}

const callers = new AsyncLocalStorage<Caller | void>()

/** Handles a request with the access rights of its user. Without a user, all records can be changed. */
export const runAs = <Answer>(caller: Caller | void, answer: () => Answer): Answer =>
  callers.run(caller, answer)

/** Returns the ids of the shops to which a record belongs. Each service has another name for the field with the shop id. */
const shopIdsOfRecord = (row: object): string[] =>
  ['shopId', 'shop_id', 'shopIds', 'belongId', 'activeShopId', 'passiveShopId', 'afhalenId']
    .flatMap((field) => (row as Fields)[field] as string | string[])
    .filter(Boolean)
    .map(String)

/**
 * Whether the user who sent the request is allowed to see and change a record. Users can access the records of their own shops
 * and records without a shop, administrators all records.
 */
export function canAccess(row: object): boolean {
  const caller = callers.getStore()
  if (!caller || caller.type === '1') return true
  const shops = shopIdsOfRecord(row)
  return !shops.length || shops.some((shop) => caller.shopIds.includes(shop))
}

/** Query fields that select a page of a list instead of filtering the list. Each back end has its own names for them. */
const paging = ['current', 'page', 'currentPage', 'size', 'limit', 'perPage']

/**
 * Fields that match a search if they contain the searched text. All other fields must be equal to one of the searched values,
 * which are separated by commas.
 */
const searchableFields = /(name|title|phone|orderNo)$/i

/** Shop id that the app sends to see the records of all shops of a tenant. */
const ALL_SHOPS = '-1'

/**
 * Returns the rows that match all fields of the query. `descs` or `ascs` names the column to sort by, e.g. "create_time". Ignores
 * empty values and fields that no row has.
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
  // Sorting doesn't change the order of records with the same time. Reversing the rows first puts newer records above older ones.
  if (descs) sortBy(found.reverse(), String(descs), -1)
  return found
}

const valueOf = (row: object, field: string) => (row as Fields)[field] ?? ''

function matches(row: object, field: string, wanted: string): boolean {
  const text = String(valueOf(row, field))
  return searchableFields.test(field) ? text.includes(wanted) : wanted.split(',').includes(text)
}

function sortBy(rows: object[], column: string, direction: 1 | -1): void {
  // The query names the column in snake_case, but some records have field names in camelCase. For these, the name is converted.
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

/** Returns one page of rows in the response format of the back ends for bookings, courses and work orders. */
export function paginateForScript<Row>(
  rows: readonly Row[],
  { page, limit }: { page?: number; limit?: number },
): { list: Row[]; count: number; pageCount: number } {
  const size = Number(limit) || 10
  const at = ((Number(page) || 1) - 1) * size
  return { list: rows.slice(at, at + size), count: rows.length, pageCount: Math.ceil(rows.length / size) }
}

/**
 * Creates a table that keeps records in memory. Only administrators can change records of other shops, unless
 * `isWritableByEveryShop` is set. `complete` computes the derived fields of each new or changed record.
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
  /** Returns a record. Refuses the request if its user isn't allowed to change the record. */
  const getIfAllowed = (id: unknown): R => checked(get(id))
  /** Changes the given fields and keeps the others. */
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
    /** Replaces a whole record. Fields that are missing in `fields` are deleted. */
    replace(fields: object): R {
      const row = getIfAllowed((fields as Row).id)
      const written = { ...fields, createTime: row.createTime, updateTime: timeText() } as Written
      const whole = checked(complete(written))
      for (const field of Object.keys(row)) delete row[field as keyof R]
      return Object.assign(row, whole)
    },
    /**
     * Changes a record only if its fields have the expected values, e.g. so that an order isn't paid twice. An expected value can
     * be a list of allowed values.
     */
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

import type { Hono, HonoRequest } from 'hono'
import {
  type Caller,
  type Fields,
  type Query,
  type Row,
  type Table,
  runAs,
  paginate,
  filterAndSort,
} from './createTable.ts'
import { Refusal, refuse } from './refusal.ts'
import { type ReplyFormat, restReply, jsonResponse } from './replies.ts'

export interface Call<User, Body> {
  /** The user who sent the request. Undefined if the endpoint's access check doesn't identify a user. */
  user: User
  /** Id of the user's current shop, from the `shop-id` header. */
  shopId: string
  params: Query
  query: Query
  body: Body
  request: HonoRequest
}

/**
 * Returns functions that register endpoints with the access check `admit`. The value that an endpoint returns becomes the `data`
 * of the response. If the value is a `Response`, it is sent unchanged.
 */
export function createEndpoints<User extends Caller | void>(
  app: Hono,
  admit: (request: HonoRequest) => User | Promise<User>,
  reply: ReplyFormat = restReply,
) {
  const on =
    (method: string) =>
    <Body = Fields>(path: string, answer: (call: Call<User, Body>) => unknown): void => {
      app.on(method, path, ({ req: request }) =>
        respond(reply, async () => {
          const user = await admit(request)
          const call = {
            user,
            shopId: request.header('shop-id') ?? '',
            params: request.param(),
            query: request.query(),
            body: (await parseBody(request)) as Body,
            request,
          }
          return runAs(user, () => answer(call))
        }),
      )
    }
  return { get: on('GET'), post: on('POST'), put: on('PUT'), delete: on('DELETE') }
}

export type Endpoints<User extends Caller | void> = ReturnType<typeof createEndpoints<User>>

/** Runs `work`. Returns a response with the result or the error message, in the format of the back end. */
export async function respond(reply: ReplyFormat, work: () => Promise<unknown>): Promise<Response> {
  try {
    const data = await work()
    return data instanceof Response ? data : jsonResponse(reply(0, '', data ?? null))
  } catch (error) {
    if (error instanceof Refusal) return jsonResponse(reply(1, error.message, null), error.status)
    throw error
  }
}

export async function parseBody(request: HonoRequest): Promise<Fields> {
  if (request.header('content-type')?.includes('form')) return request.parseBody()
  const text = await request.text()
  try {
    return JSON.parse(text || '{}')
  } catch {
    return refuse('请求体不是有效的 JSON', 400)
  }
}

/**
 * Registers the usual endpoints to read records: `/page`, `/list` and `/ID`. If an area has already registered the same path, the
 * area's endpoint is used. Ids only match digits, so that areas can also register words in this place, e.g.
 * `/mall/goodsspu/serviceList`.
 */
export function addReadEndpoints<User extends Caller | void, R extends Row>(
  api: Endpoints<User>,
  path: string,
  records: Table<R>,
): void {
  api.get(`${path}/page`, ({ query }) => paginate(records.rows, query))
  api.get(`${path}/list`, ({ query }) => filterAndSort(records.rows, query))
  api.get(`${path}/:id{[0-9]+}`, ({ params }) => records.get(params.id))
  // A page that was opened without an id requests a record without an id. The response is an error message.
  api.get(path, () => records.get(''))
}

/**
 * Registers the usual endpoints to read, add, change and delete records. To change a record, the app must send all its fields.
 */
export function addRecordEndpoints<User extends Caller | void, R extends Row>(
  api: Endpoints<User>,
  path: string,
  records: Table<R>,
): void {
  addReadEndpoints(api, path, records)
  api.post(path, ({ body }) => records.add(body))
  api.put(path, ({ body }) => records.replace(body))
  api.delete(`${path}/:id{[0-9]+}`, ({ params }) => records.remove(params.id))
}

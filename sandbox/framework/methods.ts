import type { Hono, HonoRequest } from 'hono'
import { type Caller, type Fields, runAs } from './createTable.ts'
import { parseBody, respond } from './endpoints.ts'
import { refuse } from './refusal.ts'
import type { ReplyFormat } from './replies.ts'

/** Request to a back end where all methods share one URL. A field of the request contains the name of the called method. */
export interface MethodRequest {
  request: HonoRequest
  /** All fields of the URL and the body. */
  fields: Fields
  /** Fields from which the request's signature was computed. */
  signed: Fields
}

export interface MethodCall<User, F> {
  /** The user who sent the request. Undefined if neither a token nor an id in the request identifies a user. */
  user: User
  fields: F
  request: HonoRequest
}

/**
 * Returns a function that registers methods which share one URL. A field of the request contains the name of the called method.
 */
export function createMethodEndpoints<User extends Caller | void>(
  app: Hono,
  path: string,
  nameOf: (sent: MethodRequest) => string,
  admit: (sent: MethodRequest) => User,
  reply: ReplyFormat,
) {
  const answers = new Map<string, (call: MethodCall<User, never>) => unknown>()
  app.on(['GET', 'POST'], path, ({ req: request }) =>
    respond(reply, async () => {
      // The app sends lists as one text or as several fields with the same name. Here, both become one text, separated by commas.
      const query = Object.fromEntries(
        Object.entries(request.queries()).map(([name, values]) => [name, values.join(',')]),
      )
      const body = await parseBody(request)
      const fields = { ...query, ...body }
      const sent = { request, fields, signed: request.method === 'GET' ? query : body }
      const user = admit(sent)
      const name = nameOf(sent)
      const answer = answers.get(name.toLowerCase())
      if (answer) return runAs(user, () => answer({ user, fields: fields as never, request }))
      console.warn(`The local back end has no method ${name} at ${request.path}`)
      return refuse(`${name} 不存在`)
    }),
  )
  // The app doesn't always write a method's name in the same case, so the case is ignored.
  return <F = Fields>(name: string, answer: (call: MethodCall<User, F>) => unknown): void =>
    void answers.set(name.toLowerCase(), answer)
}

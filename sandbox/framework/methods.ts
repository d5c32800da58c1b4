import type { Hono, HonoRequest } from 'hono'
import { type Caller, type Fields, runAs } from './createTable.ts'
import { parseBody, respond } from './endpoints.ts'
import { refuse } from './refusal.ts'
import type { ReplyFormat } from './replies.ts'

/** A request that names what it wants among its fields. */
export interface MethodRequest {
  request: HonoRequest
  /** All fields, of the address and of the body. */
  fields: Fields
  /** Those that a signature covers. */
  signed: Fields
}

export interface MethodCall<User, F> {
  /** Who asks, as far as the request tells. */
  user: User
  fields: F
  request: HonoRequest
}

/** Answers by name behind one address, for back ends that take the name of a method among the fields. */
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
      // A list comes as one text or as several fields of its name.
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
      console.warn(`sandbox: nothing answers ${name} at ${request.path}`)
      return refuse(`${name} 不存在`)
    }),
  )
  // Callers differ in the case of their letters.
  return <F = Fields>(name: string, answer: (call: MethodCall<User, F>) => unknown): void =>
    void answers.set(name.toLowerCase(), answer)
}

import { createHmac, randomUUID } from 'node:crypto'
import type { HonoRequest } from 'hono'
import type { User } from './areas/session.ts'
import { refuse } from './frame/refusal.ts'
import type { Table } from './frame/rows.ts'
import type { Settings } from './settings.ts'

/** Seconds that each kind of token lives. */
const lifetimes = { access: 12 * 60 * 60, refresh: 30 * 24 * 60 * 60 }

interface Claims {
  kind: keyof typeof lifetimes
  user: string
  /** The sign-in behind the token, the same through all renewals. */
  login: string
  /** Epoch milliseconds. */
  until: number
}

/**
 * Who may ask. Each kind of access is a function that lets a request in or refuses it, and tells who asks.
 * Tokens carry their claims under a seal, so that a restart of the server signs nobody out.
 */
export function createAccess({ tenant_id, securityKey, clientCredential }: Settings, users: Table<User>) {
  const ended = new Set<string>()
  const seal = (text: string) => createHmac('sha256', securityKey).update(text).digest('base64url')

  function issue(kind: Claims['kind'], user: string, login: string): string {
    const claims = { kind, user, login, until: Date.now() + 1000 * lifetimes[kind], id: randomUUID() }
    const text = Buffer.from(JSON.stringify(claims)).toString('base64url')
    return `${text}.${seal(text)}`
  }

  function read(kind: Claims['kind'], token = ''): { user: User; login: string } {
    const [text = '', mark] = token.split('.')
    if (mark === seal(text)) {
      const claims = JSON.parse(Buffer.from(text, 'base64url').toString()) as Claims
      const { login } = claims
      const user = users.rows.find((one) => one.id === claims.user)
      const over = claims.until < Date.now() || ended.has(token) || ended.has(login)
      if (user && claims.kind === kind && !over) return { user, login }
    }
    return refuse('证书过期请重新登录', 401)
  }

  const bearer = (request: HonoRequest) =>
    read('access', request.header('authorization')?.match(/^Bearer (.+)$/)?.[1])

  function checkTenant(request: HonoRequest): void {
    for (const name of ['tenant_id', 'tenant-id', 'switch-tenant-id']) {
      if ((request.header(name) || tenant_id) !== tenant_id) refuse('租户不存在或无权访问', 403)
    }
  }

  /** The answer of a sign-in or renewal. */
  const tokens = (user: User, login: string = randomUUID()) => ({
    access_token: issue('access', user.id, login),
    refresh_token: issue('refresh', user.id, login),
    token_type: 'bearer',
    expires_in: lifetimes.access,
    scope: 'server',
    id: user.id,
    user_id: user.id,
    username: user.username,
    type: user.type,
    tenant_id,
  })

  return {
    /** A signed-in user. */
    user(request: HonoRequest): User {
      const { user } = bearer(request)
      checkTenant(request)
      return user
    },
    /** The app itself, before anybody has signed in; a signed-in user too. */
    open(request: HonoRequest): void {
      if (request.header('authorization') !== `Basic ${clientCredential}`) bearer(request)
      checkTenant(request)
    },
    public(): void {},

    signIn: (user: User) => tokens(user),
    /** Each refresh token works once. */
    renew(refreshToken: string | undefined) {
      const { user, login } = read('refresh', refreshToken)
      ended.add(refreshToken!)
      return tokens(user, login)
    },
    signOut: (request: HonoRequest) => void ended.add(bearer(request).login),
  }
}

import { createHmac, randomUUID } from 'node:crypto'
import type { HonoRequest } from 'hono'
import type { User } from './areas/shared/session.ts'
import type { Fields, Table } from './framework/createTable.ts'
import { parseBody } from './framework/endpoints.ts'
import type { MethodRequest } from './framework/methods.ts'
import { refuse } from './framework/refusal.ts'
import type { Settings } from './settings.ts'
import {
  fieldsListedBeforeSign,
  toTextForSigning,
  sortedSignature,
  signatureInGivenOrder,
} from './signatures.ts'

/** Seconds that each kind of token lives. */
const lifetimes = { access: 12 * 60 * 60, refresh: 30 * 24 * 60 * 60 }

interface TokenClaims {
  kind: keyof typeof lifetimes
  user: string
  /** The sign-in behind the token, the same through all renewals. */
  login: string
  /** Epoch milliseconds. */
  until: number
}

/** The course pages name the method in the address, outside of what they sign. */
const withoutCourseMethod = ({ path }: HonoRequest, fields: Fields): Fields =>
  path === '/php/router/service' ? { ...fields, method: undefined } : fields

/** A record travels in an address as JSON text, though it was signed as a record. */
const emptyRecords = (fields: Fields): Fields =>
  Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [name, String(value).startsWith('{') ? {} : value]),
  )

/**
 * Who may ask. Each kind of access is a function that lets a request in or refuses it, and tells who asks.
 * Tokens carry their claims under a seal, so that a restart of the server signs nobody out.
 */
export function createAccessControl(settings: Settings, users: Table<User>) {
  const { tenant_id, securityKey, clientCredential, signingKey, packageSigningKey, utilityKey } = settings
  const ended = new Set<string>()
  const seal = (text: string) => createHmac('sha256', securityKey).update(text).digest('base64url')

  function issue(kind: TokenClaims['kind'], user: string, login: string): string {
    const claims = { kind, user, login, until: Date.now() + 1000 * lifetimes[kind], id: randomUUID() }
    const text = Buffer.from(JSON.stringify(claims)).toString('base64url')
    return `${text}.${seal(text)}`
  }

  function isOurs(token = ''): boolean {
    const [text = '', mark] = token.split('.')
    return mark === seal(text)
  }

  function find(kind: TokenClaims['kind'], token = ''): { user: User; login: string } | undefined {
    if (!isOurs(token)) return undefined
    const [text = ''] = token.split('.')
    const claims = JSON.parse(Buffer.from(text, 'base64url').toString()) as TokenClaims
    const { login } = claims
    const user = users.rows.find((one) => one.id === claims.user)
    const over = claims.until < Date.now() || ended.has(token) || ended.has(login)
    return user && claims.kind === kind && !over ? { user, login } : undefined
  }

  const expired = '证书过期请重新登录'
  const read = (kind: TokenClaims['kind'], token?: string) => find(kind, token) ?? refuse(expired, 401)

  const bearerOf = (request: HonoRequest) => request.header('authorization')?.match(/^Bearer (.+)$/)?.[1]
  const bearer = (request: HonoRequest) => read('access', bearerOf(request))
  const isApp = (request: HonoRequest) => request.header('authorization') === `Basic ${clientCredential}`

  function checkTenant(request: HonoRequest, status = 403): void {
    for (const name of ['tenant_id', 'tenant-id', 'switch-tenant-id']) {
      if ((request.header(name) || tenant_id) !== tenant_id) refuse('租户不存在或无权访问', status)
    }
  }

  /** For the back ends that take no token: they tell tenants apart by what the request names. */
  const needTenant = (named: unknown) => void (named === tenant_id || refuse('租户不存在或无权访问'))

  /** The first user that one of these names: a mall session, an id or that of a consumer account. */
  const userNamed = (...names: unknown[]): User | undefined =>
    names
      .map((name) => users.rows.find((one) => [one.thirdSession, one.id, one.userId].includes(String(name))))
      .find(Boolean)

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
      if (!isApp(request)) bearer(request)
      checkTenant(request)
    },
    public(): void {},

    /** A script-service request in the name of a user, if it names one. */
    script({ request, fields, signed }: MethodRequest): User | undefined {
      checkTenant(request, 200)
      needTenant(fields.tenant_id)
      const { sign, user_token } = fields
      const token = sign ? String(user_token) : bearerOf(request)
      const holder = find('access', token)?.user
      const isSigned = (part: Fields) =>
        (holder && sign === sortedSignature(part, signingKey)) ||
        sign === sortedSignature(withoutCourseMethod(request, part), packageSigningKey) ||
        sign === signatureInGivenOrder(fieldsListedBeforeSign(part), tenant_id, utilityKey)
      const accepted = sign ? isSigned(signed) || isSigned(emptyRecords(signed)) : holder || isApp(request)
      if (!accepted) refuse(isOurs(token) && !holder ? expired : '签名错误')
      return holder ?? userNamed(user_token, fields.user_id, request.header('authorization'))
    },
    /** The legacy back end signs like the utility objects and names the tenant in a header. */
    legacy({ request, fields, signed }: MethodRequest): User | undefined {
      needTenant(request.header('storeid'))
      if (fields.sign !== signatureInGivenOrder(fieldsListedBeforeSign(signed), tenant_id, utilityKey))
        refuse('签名错误')
      return userNamed(fields.user_id)
    },
    async node(request: HonoRequest): Promise<User | undefined> {
      const fields = await parseBody(request)
      needTenant(fields.tenant_id)
      if (fields.sign !== sortedSignature(fields, signingKey, toTextForSigning)) refuse('签名错误')
      return userNamed(fields.user_id)
    },
    /** The distribution service: the headers name tenant and user. */
    distribution(request: HonoRequest): User | undefined {
      needTenant(request.header('site'))
      return userNamed(request.header('uid'))
    },
    /** The consumer mall asks nobody to sign in. */
    mall: (request: HonoRequest) => needTenant(request.header('tenant-id')),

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

export type Access = ReturnType<typeof createAccessControl>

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

/** Lifetime of each kind of token, in seconds. */
const lifetimes = { access: 12 * 60 * 60, refresh: 30 * 24 * 60 * 60 }

interface TokenClaims {
  kind: keyof typeof lifetimes
  user: string
  /** Id of the sign-in. A renewed token keeps this id, so that signing out ends all tokens of the sign-in. */
  login: string
  /** Expiry in epoch milliseconds. */
  until: number
}

/**
 * Returns the signed fields of a request. In course requests, the name of the called method is part of the URL and isn't signed,
 * so it is left out.
 */
const withoutCourseMethod = ({ path }: HonoRequest, fields: Fields): Fields =>
  path === '/php/router/service' ? { ...fields, method: undefined } : fields

/** Replaces the JSON text of each object with an empty object, because the app signs every object as "[object Object]". */
const emptyRecords = (fields: Fields): Fields =>
  Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [name, String(value).startsWith('{') ? {} : value]),
  )

/**
 * Creates the functions that check whether a request is allowed, one for each kind of back end. Tokens are signed, not stored, so
 * users stay signed in when the local back end restarts.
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

  /** Refuses a request with the wrong tenant id. */
  const needTenant = (named: unknown) => void (named === tenant_id || refuse('租户不存在或无权访问'))

  /**
   * Finds a user by user id, mall session or consumer account. If several values are given, returns the user of the first one
   * that exists.
   */
  const userNamed = (...names: unknown[]): User | undefined =>
    names
      .map((name) => users.rows.find((one) => [one.thirdSession, one.id, one.userId].includes(String(name))))
      .find(Boolean)

  /** Creates the response to a sign-in or a token renewal. */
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
    /** Returns the signed-in user. Refuses the request if its token is missing or invalid. */
    user(request: HonoRequest): User {
      const { user } = bearer(request)
      checkTenant(request)
      return user
    },
    /** Checks a request for which no user has to be signed in. Accepts the app's own credential or a user's token. */
    open(request: HonoRequest): void {
      if (!isApp(request)) bearer(request)
      checkTenant(request)
    },
    public(): void {},

    /**
     * Checks the signature or token of a request to the back ends for bookings, courses and work orders. Returns the user who
     * sent the request, if known.
     */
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
    /**
     * Checks the signature and the tenant of a request to the legacy back end. Returns the user who sent the request, if known.
     */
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
    /** Checks the tenant of a request to the service for commissions and points. Returns the user from the header `uid`. */
    distribution(request: HonoRequest): User | undefined {
      needTenant(request.header('site'))
      return userNamed(request.header('uid'))
    },
    /** Checks the tenant of a request to the customers' mall. No login is needed. */
    mall: (request: HonoRequest) => needTenant(request.header('tenant-id')),

    signIn: (user: User) => tokens(user),
    /** Returns new tokens for a refresh token. Each refresh token works only once. */
    renew(refreshToken: string | undefined) {
      const { user, login } = read('refresh', refreshToken)
      ended.add(refreshToken!)
      return tokens(user, login)
    },
    signOut: (request: HonoRequest) => void ended.add(bearer(request).login),
  }
}

export type Access = ReturnType<typeof createAccessControl>

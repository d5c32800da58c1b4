import type { IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { afterAll, beforeAll, vi } from 'vitest'
import { accounts, smsCode } from '../sandbox/accounts.ts'
import { createSandbox } from '../sandbox/app.ts'
import { defaultSettings } from '../sandbox/settings.ts'

interface Seen {
  /** Method and address, as in "GET /mall/shopinfo/page?current=1". */
  line: string
  headers: Headers
  body: string
}

/**
 * The local back end over real HTTP, for tests of the app's modules outside a browser. They read the settings when they
 * are first loaded, so a test imports them by `await import()`.
 */
export function startBackEnd() {
  const settings = defaultSettings()
  const sandbox = createSandbox(settings)
  const storage = new Map<string, string>()
  const back = {
    settings,
    storage,
    /** Every request that has come, the newest last. */
    seen: [] as Seen[],
    /** Answers in place of the local back end while it is set. */
    answer: undefined as ((request: Request) => Response | Promise<Response> | undefined) | undefined,
    /** Breaks the connection instead of answering. */
    isDown: false,
    signIn,
  }

  const server = serve({
    port: 0,
    hostname: '127.0.0.1',
    async fetch(request, { incoming }) {
      if (back.isDown) (incoming as IncomingMessage).socket.destroy()
      const { method, headers, url } = request
      const line = `${method} ${url.slice(new URL(url).origin.length)}`
      back.seen.push({ line, headers, body: await request.clone().text() })
      return (await back.answer?.(request)) ?? sandbox.fetch(request)
    },
  })

  beforeAll(async () => {
    vi.spyOn(console, 'info').mockImplementation(() => undefined)
    vi.stubGlobal('localStorage', {
      getItem: (key: string) => storage.get(key) ?? null,
      setItem: (key: string, text: string) => storage.set(key, text),
      removeItem: (key: string) => storage.delete(key),
      clear: () => storage.clear(),
    })
    const { port } = server.address() as AddressInfo
    vi.stubGlobal('location', { origin: `http://127.0.0.1:${port}` })
    vi.stubGlobal('document', { getElementById: () => ({ textContent: JSON.stringify(settings) }) })
    await import('@/config')
    // The framework would take it for a browser's.
    vi.stubGlobal('document', undefined)
  })
  afterAll(() => void server.close())
  return back
}

/** Signs in as a sample account, the way the login page does. */
async function signIn(username = 'admin') {
  const { loginByPhone, sendCode } = await import('@/api/login')
  const { getUserInfo } = await import('@/areas/shell/api/ownAccount')
  const { saveCurrentShop, saveConsumerAccountId } = await import('@/store/records')
  const { storeNewLogin, saveUserInfo, saveUserPermissions } = await import('@/store/service')
  const { phone } = accounts.find((account) => account.username === username)!
  await sendCode({ phone, type: 1 })
  storeNewLogin(await loginByPhone(phone, smsCode))
  const { sysUser, permissions } = (await getUserInfo()).data
  saveUserInfo(sysUser)
  saveUserPermissions(permissions)
  saveCurrentShop(sysUser.type === '1' ? null : { id: sysUser.shopId })
  saveConsumerAccountId(sysUser.userId)
  return sysUser
}

/** The records of a list, for tests that begin with one of the samples. */
export async function loadRecords<Row>(url: string, params: object): Promise<Row[]> {
  const { restRequest } = await import('@/api/clients/rest')
  return (await restRequest<{ records: Row[] }>({ url, params })).data.records
}

export async function findGoods(name: string) {
  const [goods] = await loadRecords<{ id: string; skus: { id: string }[] }>('/mall/goodsspu/page', { name })
  return goods!
}

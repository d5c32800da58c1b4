import type { IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { afterAll, beforeAll, vi } from 'vitest'
import { accounts, smsCode } from '../sandbox/accounts.ts'
import { createSandbox } from '../sandbox/app.ts'
import { defaultSettings } from '../sandbox/settings.ts'

interface Seen {
  /** HTTP method and path of the request, e.g. "GET /mall/shopinfo/page?current=1". */
  line: string
  headers: Headers
  body: string
}

/**
 * Starts the local back end for tests without a browser. The app's modules send it real HTTP requests. Tests must import these
 * modules with `await import()`, because the modules read the settings when they are loaded.
 */
export function startBackEnd() {
  const settings = defaultSettings()
  const sandbox = createSandbox(settings)
  const storage = new Map<string, string>()
  const back = {
    settings,
    storage,
    /** All requests that the local back end has received, newest last. */
    seen: [] as Seen[],
    /** If set, this function handles the requests. If it returns undefined, the local back end handles the request. */
    answer: undefined as ((request: Request) => Response | Promise<Response> | undefined) | undefined,
    /** If true, the local back end closes each connection without a response. */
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
    // Removes `document`. Otherwise, Vue would assume that it runs in a browser.
    vi.stubGlobal('document', undefined)
  })
  afterAll(() => void server.close())
  return back
}

/** Signs in with a sample account, like the login page. */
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

/** Loads a list and returns its records. */
export async function loadRecords<Row>(url: string, params: object): Promise<Row[]> {
  const { restRequest } = await import('@/api/clients/rest')
  return (await restRequest<{ records: Row[] }>({ url, params })).data.records
}

export async function findGoods(name: string) {
  const [goods] = await loadRecords<{ id: string; skus: { id: string }[] }>('/mall/goodsspu/page', { name })
  return goods!
}

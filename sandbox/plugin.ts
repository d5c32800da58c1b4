import { getRequestListener } from '@hono/node-server'
import { parse } from 'hono/utils/cookie'
import type { Plugin, PreviewServer, ViteDevServer } from 'vite'
import { accounts, smsCode } from './accounts.ts'
import { createSandbox } from './app.ts'
import { backEndCookie } from './settings.ts'

/** Paths of requests to the local back end. All other paths belong to the app. */
const backEndPaths =
  /^\/((admin|auth|charging-pile|das|dis|dispatch|health-service|iot|mall|mallapi|map|message|newapi|node|payapi|php|qv|sandbox|service|ship|signing|trade|tvxmall|tvxmallapi|upms|vexno|weixin|work|workorder)\/|(code|index\.php)(\?|$))/

/**
 * Maximum number of local back ends in memory. Each browser test has its own one, and fewer than 50 tests run at the same time.
 */
const MAX_BACK_ENDS = 50

const accountLines = () =>
  accounts.map(
    ({ username, password, phone, kind }) => `  ${username.padEnd(8)} ${password}  ${phone}  ${kind}`,
  )

/** Vite plug-in that adds the local back end to the development server and the preview server, on the same origin as the app. */
export function sandboxPlugin(readSettings: () => Readonly<Record<string, unknown>>): Plugin {
  const mount = (server: ViteDevServer | PreviewServer) => {
    const settings = readSettings()
    const common = createSandbox(settings)
    const own = new Map<string, typeof common>()
    const ask = (request: Request) => {
      const { [backEndCookie]: name } = parse(request.headers.get('cookie') ?? '')
      if (!name) return common.fetch(request)
      const backEnd = own.get(name) ?? createSandbox(settings)
      // Moves this back end to the end of the map. If the map is full, its first entry is deleted, i.e. the back end that hasn't
      // been used for the longest time.
      own.delete(name)
      own.set(name, backEnd)
      if (own.size > MAX_BACK_ENDS) own.delete(own.keys().next().value!)
      return backEnd.fetch(request)
    }
    const answer = getRequestListener(ask, { overrideGlobalObjects: false })
    // By default, Node ends requests after 5 minutes. Uploads of videos on a slow network take longer.
    Object.assign(server.httpServer ?? {}, { requestTimeout: 0 })
    server.middlewares.use((request, response, next) => {
      if (backEndPaths.test(request.url ?? '')) void answer(request, response)
      else next()
    })
    const printUrls = server.printUrls.bind(server)
    server.printUrls = () => {
      printUrls()
      console.log(`\nSample accounts (SMS code ${smsCode}):\n${accountLines().join('\n')}\n`)
    }
  }
  return { name: 'sandbox', configureServer: mount, configurePreviewServer: mount }
}

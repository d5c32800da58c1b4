import { getRequestListener } from '@hono/node-server'
import { parse } from 'hono/utils/cookie'
import type { Plugin, PreviewServer, ViteDevServer } from 'vite'
import { accounts, smsCode } from './accounts.ts'
import { createSandbox } from './app.ts'
import { backEndCookie } from './settings.ts'

/** What belongs to back ends; every other address is the app's. */
const backEndPaths =
  /^\/((admin|auth|charging-pile|das|dis|dispatch|health-service|iot|mall|mallapi|map|message|newapi|node|payapi|php|qv|sandbox|service|ship|signing|trade|tvxmall|tvxmallapi|upms|vexno|weixin|work|workorder)\/|(code|index\.php)(\?|$))/

/** More than there are journeys at a time; those that have ended would fill the memory. */
const MAX_BACK_ENDS = 50

const accountLines = () =>
  accounts.map(
    ({ username, password, phone, kind }) => `  ${username.padEnd(8)} ${password}  ${phone}  ${kind}`,
  )

/** Answers the app's requests inside the development and the preview server, on the app's own origin. */
export function sandboxPlugin(settings?: Readonly<Record<string, unknown>>): Plugin {
  const mount = (server: ViteDevServer | PreviewServer) => {
    const common = createSandbox(settings)
    const own = new Map<string, typeof common>()
    const ask = (request: Request) => {
      const { [backEndCookie]: name } = parse(request.headers.get('cookie') ?? '')
      if (!name) return common.fetch(request)
      const backEnd = own.get(name) ?? createSandbox(settings)
      // Those that are in use come last.
      own.delete(name)
      own.set(name, backEnd)
      if (own.size > MAX_BACK_ENDS) own.delete(own.keys().next().value!)
      return backEnd.fetch(request)
    }
    const answer = getRequestListener(ask, { overrideGlobalObjects: false })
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

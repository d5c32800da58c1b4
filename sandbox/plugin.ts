import { getRequestListener } from '@hono/node-server'
import type { Plugin, PreviewServer, ViteDevServer } from 'vite'
import { accounts, smsCode } from './accounts.ts'
import { createSandbox } from './app.ts'

/** What belongs to back ends; every other address is the app's. */
const backEnds =
  /^\/((admin|auth|charging-pile|das|dis|dispatch|health-service|iot|mall|mallapi|map|message|newapi|node|payapi|php|qv|sandbox|service|ship|signing|trade|tvxmall|tvxmallapi|upms|vexno|weixin|work|workorder)\/|(code|index\.php)(\?|$))/

const signIns = () =>
  accounts.map(
    ({ username, password, phone, kind }) => `  ${username.padEnd(8)} ${password}  ${phone}  ${kind}`,
  )

/** Answers the app's requests inside the development and the preview server, on the app's own origin. */
export function sandbox(settings?: Readonly<Record<string, unknown>>): Plugin {
  const mount = (server: ViteDevServer | PreviewServer) => {
    const answer = getRequestListener(createSandbox(settings).fetch, { overrideGlobalObjects: false })
    server.middlewares.use((request, response, next) => {
      if (backEnds.test(request.url ?? '')) void answer(request, response)
      else next()
    })
    const printUrls = server.printUrls.bind(server)
    server.printUrls = () => {
      printUrls()
      console.log(`\nSample accounts (SMS code ${smsCode}):\n${signIns().join('\n')}\n`)
    }
  }
  return { name: 'sandbox', configureServer: mount, configurePreviewServer: mount }
}

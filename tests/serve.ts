import type { AddressInfo } from 'node:net'
import { setTimeout as sleep } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import { build, preview } from 'vite'
import type { InlineConfig, Plugin } from 'vite'

const whole: InlineConfig = { build: { outDir: '.cache/app', emptyOutDir: true } }

export const fixture: InlineConfig = {
  resolve: {
    alias: [{ find: /^@\/areas$/, replacement: fileURLToPath(new URL('fixture/areas.ts', import.meta.url)) }],
  },
  build: { outDir: '.cache/fixture', emptyOutDir: true },
}

// Builds the production version. Vitest sets NODE_ENV to "test", which would include the development version of Vue.
const productionBuild = (config: InlineConfig) => {
  process.env.NODE_ENV = 'production'
  return build({ logLevel: 'warn', ...config })
}

async function start(config: InlineConfig) {
  const server = await preview({ ...config, preview: { port: 0, host: '127.0.0.1', strictPort: false } })
  const { port } = server.httpServer.address() as AddressInfo
  return { address: `http://127.0.0.1:${port}`, close: () => server.close() }
}

/** Builds the app and serves it with the local back end on a free port. */
export async function buildAndServe(config = whole) {
  await productionBuild(config)
  return start(config)
}

/**
 * Maximum delay of responses in milliseconds. The tests delay the requests by the same time, see `browser.ts`. Run
 * `LATE=300 npm test` to find tests that don't wait long enough before a tap.
 */
const lateBy = Number(process.env.LATE ?? 0)

/** Starts a server immediately, and builds the app when the first request arrives. */
export function serveAndBuildOnRequest(config = whole) {
  let built: Promise<unknown> | undefined
  const builder: Plugin = {
    name: 'build-when-asked',
    enforce: 'pre',
    configurePreviewServer: ({ middlewares }) =>
      void middlewares.use(async (request, _, next) => {
        // Responses are sent uncompressed. On the same computer, compressing takes longer than sending.
        delete request.headers['accept-encoding']
        await (built ??= productionBuild(config))
        if (lateBy && request.headers['sec-fetch-dest'] === 'empty') await sleep(Math.random() * lateBy)
        next()
      }),
  }
  return start({ ...config, plugins: [builder] })
}

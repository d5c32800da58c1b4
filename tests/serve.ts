import type { AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'
import { build, preview } from 'vite'
import type { InlineConfig } from 'vite'

export const fixture: InlineConfig = {
  resolve: {
    alias: [{ find: /^@\/areas$/, replacement: fileURLToPath(new URL('fixture/areas.ts', import.meta.url)) }],
  },
  build: { outDir: '.cache/fixture', emptyOutDir: true },
}

/** Builds and serves with the local back end, on a free port. */
export async function serve(config: InlineConfig = { build: { outDir: '.cache/app', emptyOutDir: true } }) {
  // The runner's own value would build the framework's development form.
  process.env.NODE_ENV = 'production'
  await build({ logLevel: 'warn', ...config })
  const server = await preview({ ...config, preview: { port: 0, host: '127.0.0.1', strictPort: false } })
  const { port } = server.httpServer.address() as AddressInfo
  return { address: `http://127.0.0.1:${port}`, close: () => server.close() }
}

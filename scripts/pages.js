import { createServer } from 'vite'

/** Which pages are still to be built, by area, and how many there are of each. */
const vite = await createServer({
  server: { middlewareMode: true, ws: false },
  appType: 'custom',
  logLevel: 'error',
})
const { routeEntries } = await vite.ssrLoadModule('/src/pages/index.ts')
const { builtRoutes } = await vite.ssrLoadModule('/src/areas/index.ts')
const built = await builtRoutes()
await vite.close()

const missing = routeEntries().filter((entry) => !built.has(entry.path.slice(1)))
for (const area of new Set(missing.map((entry) => entry.area))) {
  const routes = missing.filter((entry) => entry.area === area).map((entry) => entry.path.slice(1))
  console.log(`${area}: ${routes.length} to be built\n  ${routes.join('\n  ')}`)
}
console.log(`${built.size} of ${routeEntries().length} pages are built.`)

import { fileURLToPath } from 'node:url'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { type EndpointGroup, createEndpointRegistrars } from './api.ts'
import * as areas from './areas/index.ts'
import { withFullFileUrls } from './framework/replies.ts'
import { defaultSettings, type Settings } from './settings.ts'
import { createStore } from './store.ts'

/** Creates a local back end with new sample data. Needs the settings of the app, e.g. to check signatures with the same keys. */
export function createSandbox(settings: Readonly<Record<string, unknown>> = defaultSettings()): Hono {
  const app = new Hono({ strict: false })
  const store = createStore(settings as unknown as Settings)

  app.use(async (context, next) => {
    await next()
    if (!context.res.headers.get('content-type')?.includes('json')) return
    context.res = new Response(withFullFileUrls(await context.res.text(), context.req.url), context.res)
  })

  app.use(
    '/sandbox/:folder{pictures|pages|sounds}/*',
    serveStatic({ root: fileURLToPath(new URL('..', import.meta.url)) }),
  )

  const api = createEndpointRegistrars(app, store.access)
  for (const area of Object.values(areas)) {
    for (const part of Object.values<EndpointGroup>(area)) part(api, store)
  }

  app.notFound(({ req }) => {
    console.warn(`The local back end has no endpoint ${req.method} ${req.path}`)
    return Response.json({ code: 404, msg: `${req.method} ${req.path} 不存在`, data: null }, { status: 404 })
  })
  app.onError((error) => {
    console.error(error)
    return Response.json({ code: 500, msg: '服务器错误', data: null }, { status: 500 })
  })
  return app
}

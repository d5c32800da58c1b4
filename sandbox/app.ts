import { fileURLToPath } from 'node:url'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { type Api, createEndpointRegistrars } from './api.ts'
import * as areas from './areas/index.ts'
import { withFullFileUrls } from './framework/replies.ts'
import { defaultSettings, type Settings } from './settings.ts'
import { createStore, type Store } from './store.ts'

/**
 * Part of a business area, listed in the area's `index.ts`: some endpoints, over records that it keeps itself or shares
 * through the store.
 * What an endpoint returns is the `data` of the reply, `refuse` ends it with a text for the user:
 *
 *     api.get('/mall/goodsspu/:id', ({ params }) => goods.get(params.id))
 *     api.script('education.teacher_findTeacherInfo', ({ user, fields }) => teacherOf(fields.b_user_id))
 *     api.legacy('order.list', ({ fields }) => ({ list: ordersOf(fields.buyer_id) }))
 *
 * What else `api` offers, and what each client checks, stands in `api.ts`.
 */
export type EndpointGroup = (api: Api, store: Store) => void

/** A back end of its own with fresh sample data. It takes the settings that the app is served with. */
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
    console.warn(`sandbox: nothing answers ${req.method} ${req.path}`)
    return Response.json({ code: 404, msg: `${req.method} ${req.path} 不存在`, data: null }, { status: 404 })
  })
  app.onError((error) => {
    console.error(error)
    return Response.json({ code: 500, msg: '服务器错误', data: null }, { status: 500 })
  })
  return app
}

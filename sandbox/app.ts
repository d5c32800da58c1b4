import { fileURLToPath } from 'node:url'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { cards } from './areas/cards.ts'
import { coupons } from './areas/coupons.ts'
import { customers } from './areas/customers.ts'
import { files } from './areas/files.ts'
import { goods } from './areas/goods.ts'
import { orders } from './areas/orders.ts'
import { session } from './areas/session.ts'
import { shops } from './areas/shops.ts'
import { system } from './areas/system.ts'
import { endpoints } from './frame/endpoints.ts'
import { Refusal } from './frame/refusal.ts'
import { defaultSettings, type Settings } from './settings.ts'
import { createStore, type Store } from './store.ts'

const areas: Area[] = [session, system, files, shops, goods, orders, customers, cards, coupons]

/**
 * One business area: its endpoints, over records that it keeps itself or shares through the store.
 * What an endpoint returns is the `data` of the reply:
 *
 *     api.get('/mall/goodsspu/:id', ({ params }) => goods.get(params.id))
 */
export type Area = (api: Api, store: Store) => void

export type Api = ReturnType<typeof createApi>

/** `api.get` asks for a signed-in user, `api.open.get` for the app's own credential, `api.public.get` for nothing. */
const createApi = (app: Hono, { access }: Store) => ({
  ...endpoints(app, access.user),
  open: endpoints(app, access.open),
  public: endpoints(app, access.public),
})

/** A back end of its own with fresh sample data. It takes the settings that the app is served with. */
export function createSandbox(settings: Readonly<Record<string, unknown>> = defaultSettings()): Hono {
  const app = new Hono({ strict: false })
  const store = createStore(settings as unknown as Settings)

  // Records name files by their path. Replies give the whole address, as the app on a phone has another origin.
  app.use(async (context, next) => {
    await next()
    if (!context.res.headers.get('content-type')?.includes('json')) return
    const { origin } = new URL(context.req.url)
    const text = (await context.res.text()).replaceAll('"/sandbox/', `"${origin}/sandbox/`)
    context.res = new Response(text, context.res)
  })

  app.use(
    '/sandbox/:folder{pictures|pages}/*',
    serveStatic({ root: fileURLToPath(new URL('..', import.meta.url)) }),
  )

  const api = createApi(app, store)
  for (const area of areas) area(api, store)

  app.notFound(({ req }) => {
    console.warn(`sandbox: nothing answers ${req.method} ${req.path}`)
    return Response.json({ code: 404, msg: `${req.method} ${req.path} 不存在`, data: null }, { status: 404 })
  })
  app.onError((error) => {
    if (error instanceof Refusal)
      return Response.json({ code: 1, msg: error.message, data: null }, { status: error.status })
    console.error(error)
    return Response.json({ code: 500, msg: '服务器错误', data: null }, { status: 500 })
  })
  return app
}

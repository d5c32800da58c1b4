import { fileURLToPath } from 'node:url'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { activities } from './areas/activities.ts'
import { agents } from './areas/agents.ts'
import { analyses } from './areas/analyses.ts'
import { appointments } from './areas/appointments.ts'
import { articles } from './areas/articles.ts'
import { banks } from './areas/banks.ts'
import { cards } from './areas/cards.ts'
import { charging } from './areas/charging.ts'
import { codes } from './areas/codes.ts'
import { consignment } from './areas/consignment.ts'
import { content } from './areas/content.ts'
import { counter } from './areas/counter.ts'
import { coupons } from './areas/coupons.ts'
import { courses } from './areas/courses.ts'
import { customers } from './areas/customers.ts'
import { dishes } from './areas/dishes.ts'
import { distribution } from './areas/distribution.ts'
import { files } from './areas/files.ts'
import { forms } from './areas/forms.ts'
import { freight } from './areas/freight.ts'
import { goods } from './areas/goods.ts'
import { goodsChoices } from './areas/goodsChoices.ts'
import { health } from './areas/health.ts'
import { invoices } from './areas/invoices.ts'
import { library } from './areas/library.ts'
import { map } from './areas/map.ts'
import { messages } from './areas/messages.ts'
import { notices } from './areas/notices.ts'
import { orders } from './areas/orders.ts'
import { payments } from './areas/payments.ts'
import { prints } from './areas/prints.ts'
import { profile } from './areas/profile.ts'
import { regions } from './areas/regions.ts'
import { reviews } from './areas/reviews.ts'
import { session } from './areas/session.ts'
import { shops } from './areas/shops.ts'
import { statistics } from './areas/statistics.ts'
import { system } from './areas/system.ts'
import { targets } from './areas/targets.ts'
import { tools } from './areas/tools.ts'
import { wallet } from './areas/wallet.ts'
import { workbench } from './areas/workbench.ts'
import { workOrders } from './areas/workOrders.ts'
import { type Api, createApi } from './roads.ts'
import { defaultSettings, type Settings } from './settings.ts'
import { createStore, type Store } from './store.ts'

const areas: Area[] = [
  session,
  system,
  tools,
  files,
  shops,
  banks,
  notices,
  content,
  messages,
  goods,
  goodsChoices,
  dishes,
  freight,
  orders,
  reviews,
  customers,
  health,
  cards,
  coupons,
  statistics,
  analyses,
  targets,
  counter,
  payments,
  activities,
  appointments,
  forms,
  codes,
  distribution,
  agents,
  charging,
  wallet,
  invoices,
  prints,
  articles,
  courses,
  profile,
  map,
  regions,
  workbench,
  workOrders,
  consignment,
  library,
]

/**
 * One business area: its endpoints, over records that it keeps itself or shares through the store.
 * What an endpoint returns is the `data` of the reply, `refuse` ends it with a text for the user:
 *
 *     api.get('/mall/goodsspu/:id', ({ params }) => goods.get(params.id))
 *     api.script('education.teacher_findTeacherInfo', ({ user, fields }) => teacherOf(fields.b_user_id))
 *     api.legacy('article.getArticleList', ({ fields }) => ({ list: articlesOn(fields.searchTitle) }))
 *
 * What else `api` offers, and what each road checks, stands in `roads.ts`.
 */
export type Area = (api: Api, store: Store) => void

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
    '/sandbox/:folder{pictures|pages|sounds}/*',
    serveStatic({ root: fileURLToPath(new URL('..', import.meta.url)) }),
  )

  const api = createApi(app, store.access)
  for (const area of areas) area(api, store)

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

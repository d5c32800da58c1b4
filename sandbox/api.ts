import type { Hono } from 'hono'
import type { Access } from './access.ts'
import { createEndpoints } from './framework/endpoints.ts'
import { type MethodRequest, createMethodEndpoints } from './framework/methods.ts'
import { refuse } from './framework/refusal.ts'
import { distributionReply, nodeReply, scriptReply, wrappedReply } from './framework/replies.ts'
import type { Store } from './store.ts'

const scriptRouters =
  '/:service{php|work|ship|vexno|signing|trade|service}/router/:router{rest|admin|service}'

/**
 * Some methods only work at the URL path of one service. The key is the first part of the method's name. E.g. all "inventory"
 * methods need a URL that begins with "/ship/".
 */
const services: Record<string, string> = { ordermatching: 'work', wagonplan: 'ship', inventory: 'ship' }

function scriptMethod({ request, fields }: MethodRequest): string {
  const method = String(fields.method)
  const service = services[method.toLowerCase().split('.')[0]!]
  return service && !request.path.startsWith(`/${service}/`)
    ? refuse(`${method} 请使用 /${service}/`)
    : method
}

/**
 * Creates the functions that register endpoints. Each kind of back end has its own function, because access checks and response
 * formats differ.
 */
export const createEndpointRegistrars = (app: Hono, access: Access) => ({
  /** Endpoints for signed-in users. */
  ...createEndpoints(app, access.user),
  /** Endpoints that the app calls before the sign-in. */
  open: createEndpoints(app, access.open),
  /** Endpoints without an access check. */
  public: createEndpoints(app, access.public),
  /**
   * Registers methods of the back ends for bookings, courses and work orders. `user` is undefined if the request contains neither
   * a user's token nor a known user id.
   */
  script: createMethodEndpoints(app, scriptRouters, scriptMethod, access.script, scriptReply),
  /** Registers actions of the legacy back end. Their names have the form "module.action", e.g. "order.list". */
  legacy: createMethodEndpoints(
    app,
    '/newapi/index.php',
    ({ fields: { app, act } }) => `${app}.${act}`,
    access.legacy,
    wrappedReply,
  ),
  node: createEndpoints(app, access.node, nodeReply),
  distribution: createEndpoints(app, access.distribution, distributionReply),
  /** Endpoints of the customers' mall. Only the tenant's id is checked. */
  mall: createEndpoints(app, access.mall),
})

type Api = ReturnType<typeof createEndpointRegistrars>

/**
 * Registers a group of endpoints of a business area. The area's `index.ts` exports all its groups.
 * An endpoint function returns the `data` of the response, or calls `refuse` to send an error message for the user:
 *
 *     api.get('/mall/goodsspu/:id', ({ params }) => goods.get(params.id))
 *     api.script('education.teacher_findTeacherInfo', ({ user, fields }) => teacherOf(fields.b_user_id))
 *     api.legacy('order.list', ({ fields }) => ({ list: ordersOf(fields.buyer_id) }))
 *
 * `createEndpointRegistrars` lists all kinds of endpoints and their access checks.
 */
export type EndpointGroup = (api: Api, store: Store) => void

import type { Hono } from 'hono'
import type { Access } from './access.ts'
import { createEndpoints } from './framework/endpoints.ts'
import { type MethodRequest, createMethodEndpoints } from './framework/methods.ts'
import { refuse } from './framework/refusal.ts'
import { distributionReply, nodeReply, scriptReply, wrappedReply } from './framework/replies.ts'

const scriptRouters =
  '/:service{php|work|ship|vexno|signing|trade|service}/router/:router{rest|admin|service}'

/** Some groups of script methods stand at a service of their own, the others at every one. */
const services: Record<string, string> = { ordermatching: 'work', wagonplan: 'ship', inventory: 'ship' }

function scriptMethod({ request, fields }: MethodRequest): string {
  const method = String(fields.method)
  const service = services[method.toLowerCase().split('.')[0]!]
  return service && !request.path.startsWith(`/${service}/`)
    ? refuse(`${method} 请使用 /${service}/`)
    : method
}

/** The ways to the back ends, each with its own check of who asks and its own form of reply. */
export const createEndpointRegistrars = (app: Hono, access: Access) => ({
  /** For a signed-in user. */
  ...createEndpoints(app, access.user),
  /** For the app itself, before anybody has signed in. */
  open: createEndpoints(app, access.open),
  /** For everybody. */
  public: createEndpoints(app, access.public),
  /** Methods of the script service. As in the next ones, `user` is known only if the request names one. */
  script: createMethodEndpoints(app, scriptRouters, scriptMethod, access.script, scriptReply),
  /** Actions of the legacy back end, as "module.action". */
  legacy: createMethodEndpoints(
    app,
    '/newapi/index.php',
    ({ fields: { app, act } }) => `${app}.${act}`,
    access.legacy,
    wrappedReply,
  ),
  node: createEndpoints(app, access.node, nodeReply),
  distribution: createEndpoints(app, access.distribution, distributionReply),
  /** The consumer mall, which knows the tenant but not the user. */
  mall: createEndpoints(app, access.mall),
})

export type Api = ReturnType<typeof createEndpointRegistrars>

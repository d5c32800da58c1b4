import type { Area } from '../app.ts'

/** The tenant's configuration values by key. */
const values: Record<string, unknown> = {
  'internationalization.config': { lans: [{ value: 'zh-cn' }, { value: 'en-gb' }] },
}

export const system: Area = (api) => {
  api.get('/upms/sysconfig/obj/value', ({ query }) => values[query.key ?? ''])
}

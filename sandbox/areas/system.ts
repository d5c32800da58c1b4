/*
 * Answers requests for configuration values, dictionaries and the latest app release from
 * constants, so nothing here changes at run time. A key or dictionary type that isn't listed gives
 * `undefined`.
 */
import type { Area } from '../app.ts'

/** The tenant's configuration values by key. */
const values: Record<string, unknown> = {
  'internationalization.config': { lans: [{ value: 'zh-cn' }, { value: 'en-gb' }] },
  agent: { showCommon: true },
  appointment: { allowRobOrder: true, allowAddShareTechnician: true, enableShareTechnician: true },
}

/**
 * The values count from 1, so '零售' is '1' and '教育培训' is '4', the same codes that the sample shops
 * use as `shopIndustry`.
 */
const dictionaries: Record<string, { label: string; value: string }[]> = {
  industry: ['零售', '美业', '餐饮', '教育培训'].map((label, index) => ({ label, value: String(index + 1) })),
}

/** The newest one; nobody has an older one here. */
const release = {
  version: 1053,
  downloadLink: '/sandbox/pages/agreement.html',
  forceUpdate: 0,
  updateContent: '工作台的常用工具可以排序了。\n修复了已知问题。',
}

export const system: Area = (api) => {
  api.mall.get('/mallapi/sysconfig/obj', ({ query }) => values[query.key ?? ''])
  api.get('/upms/sysconfig/obj/value', ({ query }) => values[query.key ?? ''])
  api.get('/upms/dict/type/:type', ({ params }) => dictionaries[params.type ?? ''])
  api.open.get('/mallapi/appVersion/latest', () => release)
}

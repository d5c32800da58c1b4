import { accounts } from '../../accounts.ts'
import type { EndpointGroup } from '../../api.ts'
import { paginate, filterAndSort } from '../../framework/createTable.ts'
import { timeDaysAgo, sampleIdGenerator } from '../../framework/values.ts'
import type { Settings } from '../../settings.ts'
import { isServiceStartedInApp } from '../appointments/appointments.samples.ts'

/** The tenant's mini programs, i.e. small apps inside WeChat: the customers' mall and the shops' wholesale mall. */
const miniPrograms = [
  {
    id: 'wx51c7a0e49d26b83f',
    appType: 1,
    appMode: 1,
    guideSubscribeLink: '/sandbox/pages/subscribe.html',
    createTime: timeDaysAgo(300, 0.5),
  },
  { id: 'wx9e30b4f17ac2586d', appType: 1, appMode: 2, createTime: timeDaysAgo(200, 0.5) },
]

/** Configuration values of the tenant, by key. */
const configurationValues = (settings: Settings): Record<string, unknown> => ({
  'internationalization.config': { lans: [{ value: 'zh-cn' }, { value: 'en-gb' }] },
  agent: { showCommon: true },
  myzone: { bindMpAppId: miniPrograms[0]!.id },
  appointment: {
    allowRobOrder: true,
    allowAddShareTechnician: true,
    enableShareTechnician: true,
    modes: [isServiceStartedInApp(settings) ? 'share' : 'normal'],
  },
})

/** Texts for the codes in records. E.g. in the dictionary `industry`, code 1 means "零售" (retail). */
const dictionaries: Record<string, Record<string, string>> = {
  industry: { 1: '零售', 2: '美业', 3: '餐饮', 4: '教育培训', 6: '充电站' },
  admin_user_type: Object.fromEntries(accounts.map(({ type, kind }) => [type, kind])),
  pay_apply_cert_type: {
    1: '身份证',
    2: '护照',
    3: '港澳居民来往内地通行证',
    4: '台湾居民来往大陆通行证',
    5: '外国人永久居留身份证',
  },
}

/** Latest version of the app. This version is already running, so the app doesn't offer an update. */
const release = {
  version: 1053,
  downloadLink: '/sandbox/pages/agreement.html',
  forceUpdate: 0,
  updateContent: '工作台的常用工具可以排序了。\n修复了已知问题。',
}

export const systemEndpoints: EndpointGroup = (api, { settings }) => {
  const values = configurationValues(settings)
  api.mall.get('/mallapi/sysconfig/obj', ({ query }) => values[query.key ?? ''])
  api.get('/upms/sysconfig/obj/value', ({ query }) => values[query.key ?? ''])
  api.get('/upms/dict/type/:type', ({ params: { type = '' } }) => {
    const id = sampleIdGenerator(type)
    return Object.entries(dictionaries[type] ?? {}).map(([value, label]) => ({ id: id(), value, label }))
  })
  api.get('/weixin/wxapp/page', ({ query }) => paginate(miniPrograms, query))
  api.get('/weixin/wxapp/listBak', ({ query }) => filterAndSort(miniPrograms, query))
  api.open.get('/mallapi/appVersion/latest', () => release)
}

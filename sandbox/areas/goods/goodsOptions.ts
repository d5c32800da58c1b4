import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { sampleIdGenerator } from '../../framework/values.ts'

function createOptions(kind: string, names: string[]) {
  const id = sampleIdGenerator(kind)
  return names.map((name) => ({ id: id(), name }))
}

const guarantees = createOptions('ensure', ['坏果包赔', '极速退款', '七天无理由退货', '正品保证'])
const consumables = createOptions('goodsconsumables', ['染发膏', '一次性围布', '面膜', '精油', '毛巾'])
const brands = createOptions('goodsbrand', ['城南优选', '太湖农庄', '素颜坊']).map(({ id, name }) => ({
  brandId: id,
  brandName: name,
}))
const remarkGroups = createOptions('remarkgroup', ['到店时间', '贺卡留言', '过敏史登记'])

/** Commission rules: the share of a customer's payment that the shop's sales partners receive. */
const ruleGroups = ['全员分销（一级10%）', '合伙人专享（一级15%，二级5%）', '新品推广（一级20%）'].map(
  (name, index) => ({ gid: String(index + 1), name }),
)

/** Endpoints for the options in the goods form, e.g. guarantees and brands. All shops of a tenant have the same options. */
export const goodsOptionEndpoints: EndpointGroup = (api) => {
  // This response is a plain array, without the usual `code` and `data` around it.
  api.get('/mall/ensure/list', () => Response.json(guarantees))
  api.get('/mall/goodsconsumables/list', () => consumables)
  api.get('/mall/goodsbrand/selectNoShop', () => brands)
  api.get('/mall/remarkGroup/list', () => remarkGroups)
  api.get('/dis/admin/rule/groups', ({ user, request }) => {
    if (request.header('site') !== user.tenantId) refuse('站点不存在')
    return Response.json({ code: 0, status: 0, msg: '', data: ruleGroups })
  })
  api.get('/dis/admin/rule/groups/v2', () => ruleGroups)
}

import type { EndpointGroup } from '../../api.ts'

const rules = ['门店统一分佣（10%）', '储值卡分佣（5%）', '服务项目分佣（8%）'].map((name, index) => ({
  rid: String(index + 1),
  name,
}))

/** Levels of agents and of ordinary members. The field `disLevelId` of a customer contains the `type` of the level. */
const levels = {
  agent: ['合伙人', '区域代理', '城市代理'].map((name, index) => ({ type: 11 + index, name })),
  member: ['会员', '推广员'].map((name, index) => ({ type: 1 + index, name })),
}

export const commissionRuleAndAgentLevelEndpoints: EndpointGroup = (api) => {
  api.distribution.get('/dis/admin/rule/rules', () => rules)
  api.distribution.get('/dis/admin/site/level', () => levels)
  api.distribution.get('/dis/setting/site/level', () => levels)
}

import type { AreaRoutes } from '..'

export default {
  'assetPackage/pages/upgrade/upgrade': () => import('./pages/agents/AgentCentrePage.vue'),
  'assetPackage/pages/subAgent/subAgent': () => import('./pages/agents/SubAgentsPage.vue'),
  'assetPackage/pages/fansCount/fansCount': () => import('./pages/agents/FansPage.vue'),
  'assetPackage/pages/troupe/index': () => import('./pages/agents/GroupLeadersPage.vue'),
} satisfies AreaRoutes<'finance'>

/*
 * Maps page paths under `businessPackage` and `adminPackage` to the Vue pages that show them. Each
 * entry is a function around a dynamic import, so importing this table loads none of the pages;
 * calling an entry does. `satisfies` checks the table against the routes of the `onboarding` area
 * and still keeps the literal keys in its type.
 */
import type { AreaRoutes } from '..'

export default {
  'businessPackage/pages/businessesEntering/businessesEntering': () =>
    import('./pages/MerchantEntryPage.vue'),
  'businessPackage/pages/enterpriseStore/index': () => import('./pages/EnterprisePage.vue'),
  'businessPackage/pages/enterpriseStore/enterpriseStore': () => import('./pages/ShopApplicationPage.vue'),
  'adminPackage/pages/IndividualShop/index': () => import('./pages/PersonalShopPage.vue'),
  'businessPackage/pages/Individualsettlement/Individualsettlement': () =>
    import('./pages/TechnicianApplicationPage.vue'),
  'adminPackage/pages/apply_register/apply_register': () => import('./pages/WorkerPage.vue'),
  'adminPackage/pages/apply_register/ImproveAbility': () => import('./pages/AbilitiesPage.vue'),
  'adminPackage/pages/application/index': () => import('./pages/AgentApplicationPage.vue'),
  'adminPackage/pages/qrCode/qrCode': () => import('./pages/InvitationPage.vue'),
  'adminPackage/pages/technicalGuidance/technicalGuidance': () => import('./pages/ExpertsPage.vue'),
  'adminPackage/pages/navigateToMap/navigateToMap': () => import('./pages/MapPage.vue'),
} satisfies AreaRoutes<'onboarding'>

import type { AreaRoutes } from '..'

export default {
  'workOrderPackage/pages/applyNewCapabilities/applyNewCapabilities': () =>
    import('./pages/NewAbilitiesPage.vue'),
} satisfies AreaRoutes<'workOrders'>

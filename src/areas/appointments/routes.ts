import type { AreaRoutes } from '..'

export default {
  'adminPackage/pages/appointmentList/index': () => import('./pages/AppointmentsPage.vue'),
  'adminPackage/pages/appointmentList/staffList': () => import('./pages/HandOverPage.vue'),
  'adminPackage/pages/appointmentList/OrderGrabbingHall/OrderGrabbingHall': () =>
    import('./pages/GrabbingHallPage.vue'),
  'adminPackage/pages/appointmentList/appointmenMain': () => import('./pages/SubjectsPage.vue'),
  'adminPackage/pages/appointmentList/addAppointmenMain': () => import('./pages/SubjectEditorPage.vue'),
  'adminPackage/pages/appointmentList/staffArrangeList': () => import('./pages/DaySlotsPage.vue'),
  'adminPackage/pages/arrangeList/index': () => import('./pages/ShiftPlansPage.vue'),
  'adminPackage/pages/scheduling/index': () => import('./pages/SchedulingPage.vue'),
  'adminPackage/pages/technicianUserCenter/index': () => import('./pages/TechnicianProfilePage.vue'),
  'adminPackage/pages/onlineConsultant/index': () => import('./pages/ConsultationFeesPage.vue'),
  'businessPackage/pages/appoint/appointOrderDetail': () => import('./pages/AppointmentPage.vue'),
  'businessPackage/pages/appoint/orderRecored': () => import('./pages/ServiceRecordPage.vue'),
  'businessPackage/pages/appoint/appointEvaluate': () => import('./pages/EvaluationsPage.vue'),
  'businessPackage/pages/appoint/shareMenberLIst': () => import('./pages/PartnersPage.vue'),
  'businessPackage/pages/appoint/blacklist': () => import('./pages/BlacklistPage.vue'),
  'businessPackage/pages/appoint/technicianDetail': () => import('./pages/TechnicianPage.vue'),
  'assetPackage/pages/appointDetail/appointDetail': () => import('./pages/WriteOffPage.vue'),
  'assetPackage/pages/appointDetail/cardService': () => import('./pages/CardServicePage.vue'),
} satisfies AreaRoutes<'appointments'>

import type { AreaRoutes } from '..'

export default {
  'pages/user/user': () => import('./pages/MinePage.vue'),
  'adminPackage/pages/user/setting/index': () => import('./pages/SettingsPage.vue'),
  'adminPackage/pages/user/account/index': () => import('./pages/AccountPage.vue'),
  'adminPackage/pages/user/account/reset-password': () => import('./pages/PasswordPage.vue'),
  'adminPackage/pages/user/setting/log-list': () => import('./pages/LogPage.vue'),
  'adminPackage/pages/user/terms-of-service/terms-of-service': () => import('./pages/TermsPage.vue'),
  'adminPackage/pages/user/about': () => import('./pages/AboutPage.vue'),
  'adminPackage/pages/privacyManagement/index': () => import('./pages/PrivacyPage.vue'),
  'adminPackage/pages/feedback/feedback': () => import('./pages/FeedbackPage.vue'),
  'adminPackage/pages/userCode/userCode': () => import('./pages/UserCodePage.vue'),
  'pages/public/webview/webview': () => import('./pages/WebviewPage.vue'),
  'adminPackage/pages/article/article-info/index': () => import('./pages/ArticlePage.vue'),
  'adminPackage/pages/article/article-list/index': () => import('./pages/ArticlesPage.vue'),
  'adminPackage/pages/study/studyCenter': () => import('./pages/StudyPage.vue'),
  'adminPackage/pages/study/detail/index': () => import('./pages/VideoPage.vue'),
} satisfies AreaRoutes<'shell'>

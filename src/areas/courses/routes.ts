import type { AreaRoutes } from '..'

export default {
  'microClass/pages/examination/examinationQuestions/examinationQuestions': () =>
    import('./pages/ExamsPage.vue'),
  'microClass/pages/examination/questionMaking/questionMaking': ({ examData }) =>
    examData ? import('./pages/ExamPage.vue') : import('./pages/ExamReviewPage.vue'),
  'microClass/pages/examination/examinationResults/examinationResults': () =>
    import('./pages/ExamResultPage.vue'),
  'microClass/pages/examination/scoreList/scoreList': () => import('./pages/ExamScoresPage.vue'),
} satisfies AreaRoutes<'courses'>

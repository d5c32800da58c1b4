export default {
  'questionnaire.Submitting': '提交中',
}

export default {
  'questionnaire.Submitting': 'Submitting',
}

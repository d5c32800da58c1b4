/**
 * English weekday names, from Sunday to Saturday, and the prompt for required items that are still
 * unanswered.
 */
export default {
  'activityForm.Sunday': 'Sunday',
  'activityForm.Monday': 'Monday',
  'activityForm.Tuesday': 'Tuesday',
  'activityForm.Wednesday': 'Wednesday',
  'activityForm.Thursday': 'Thursday',
  'activityForm.Friday': 'Friday',
  'activityForm.Saturday': 'Saturday',
  'activityForm.notselected': 'Please answer all required items',
}

export default {
  'feedback.title': 'complaint and advice',
  'feedback.problem': 'Describe your problem',
  'feedback.problemInfo': 'Enter a title',
  'feedback.problemType': 'What kind of problem is it?',
  'feedback.problemDetail': 'Enter the details',
  'feedback.Certificate': 'Add pictures',
  'feedback.submitInfo': 'Submit',
  'feedback.feedback': 'Feedback',
  'feedback.complaint': 'Complaint',
  'feedback.other': 'Other',
  'feedback.isTitle': 'Please enter a title',
  'feedback.isContent': 'Please enter the details',
}

export default {
  'jinEdit.Public': 'Publish',
  'jinEdit.Save': 'Save',
}

export default {
  'themeActivity.title': 'Topic activities',
  'themeActivity.read': 'read',
  'themeActivity.name': 'Anonymous',
}

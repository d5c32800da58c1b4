export default {
  'themeActivity.title': '话题活动',
  'themeActivity.read': '阅读',
  'themeActivity.name': '',
}

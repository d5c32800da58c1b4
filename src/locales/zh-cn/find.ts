export default {
  'find.title': '社区',
  'find.read': '万阅读',
  'find.username': '',
}

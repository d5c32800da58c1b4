export default {
  'find.title': '社区',
}

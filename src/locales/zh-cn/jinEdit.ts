export default {
  'jinEdit.Public': '发布',
  'jinEdit.Save': '保存',
}

export default {
  'richText.picture': '图片',
  'richText.bold': '加粗',
  'richText.heading': '标题',
  'richText.center': '居中',
  'richText.undo': '撤销',
  'richText.redo': '重做',
  'richText.italic': '斜体',
  'richText.underline': '下划线',
  'richText.right': '居右',
  'richText.minus': '分割线',
  'richText.check': '完成',
}

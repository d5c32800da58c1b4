export default {
  'feedback.title': '投诉建议',
  'feedback.problem': '描述你的问题',
  'feedback.problemInfo': '请输入问题标题信息',
  'feedback.problemType': '请选择你遇到的问题类型',
  'feedback.problemDetail': '请输入详细问题信息',
  'feedback.Certificate': '发布凭证',
  'feedback.submitInfo': '提交信息',
  'feedback.feedback': '意见反馈',
  'feedback.complaint': '投诉',
  'feedback.other': '其他问题',
  'feedback.isTitle': '请填写标题',
  'feedback.isContent': '请填写内容',
}

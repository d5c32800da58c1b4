export default {
  'applyAgent.essentialinformation': '基本信息',
  'applyAgent.enterrealname': '联系人',
  'applyAgent.mobilenumber': '手机号码',
  'applyAgent.conveniencecontacting': '为了方便我们联系您，请您如实填写上述信息。感谢您的合作',
  'applyAgent.SaveSubmit': '保存提交',
  'applyAgent.Incompleteinformation': '信息不全',
  'applyAgent.formaterror': '手机号格式错误',
  'applyAgent.Onemoment': '请稍等',
  'applyAgent.Successfulapplication': '申请成功',
}

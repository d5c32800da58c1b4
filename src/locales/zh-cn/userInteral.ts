export default {
  'userInteral.Savingsucceeded': '保存成功',
}

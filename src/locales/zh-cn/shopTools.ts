export default {
  'shopTools.title': '所有工具',
  'shopTools.taost': '目前只提供基本数据操作，编辑数据请在电脑端操作。',
  'shopTools.managementCommon': '管理常用',
  'shopTools.packUp': '收起',
  'shopTools.Photoshop': '常用菜单',
  'shopTools.commonToolsConunt': '常用工具不能超过10个！',
  'shopTools.alreadyTools': '菜单已存在',
  'shopTools.successfully': '操作成功',
}

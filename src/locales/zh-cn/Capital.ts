export default {
  'Capital.AIRadar': 'AI雷达',
  'Capital.ClueDetails': '线索详情',
  'Capital.ImproveCustomer': '完善客户档案',
  'Capital.ReserveFunds': '公海池留资',
  'Capital.followMembers': '关注会员',
  'Capital.customerResources': '我的客资',
  'Capital.handlingCustomer': '处理客资',
  'Capital.CustomerList': '我的客户',
  'Capital.memberNotes': '会员备注',
  'Capital.addNotes': '添加备注',
  'Capital.menberDetail': '会员详情',
}

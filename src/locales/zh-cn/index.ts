export default {
  'index.title': '首页',
  'index.commonTools': '常用工具',
  'index.visitors': '访客数',
  'index.yesterday': '前一日',
  'index.orderQuantity': '订单数',
  'index.volume': '成交额',
  'index.Tasksok': '我的待办',
  'index.groupMeals': '团餐',
  'index.isShopOrder': '不是该门店的订单，请确认!',
}

export default {
  'index.title': 'Index',
  'index.commonTools': 'Common tools',
  'index.visitors': 'Visitors',
  'index.yesterday': 'Day before',
  'index.orderQuantity': 'Orders',
  'index.volume': 'Sales',
  'index.Tasksok': 'My to-dos',
  'index.groupMeals': 'Group meals',
  'index.isShopOrder': 'This order belongs to another shop. Please check!',
}

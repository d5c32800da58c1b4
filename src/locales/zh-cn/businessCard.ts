export default {
  'businessCard.List': '名片列表',
  'businessCard.deatail': '名片详情',
  'businessCard.information': '名片资料',
  'businessCard.recomed': '推荐商品',
  'businessCard.management': '名片管理',
  'businessCard.news': '最新动态',
}

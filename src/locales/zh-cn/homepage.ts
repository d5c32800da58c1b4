export default {
  'homepage.Followed': '已关注',
  'homepage.follow': '关注',
  'homepage.Posting': '发帖',
  'homepage.Beliked': '获赞',
  'homepage.Dynamics': 'TA的动态',
  'homepage.following': '人关注了 ta',
  'homepage.youlike': '喜欢就关注我吧',
  'homepage.Cancellation': '取消关注成功',
  'homepage.Focussuccess': '关注成功',
}

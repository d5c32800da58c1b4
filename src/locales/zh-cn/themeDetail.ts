export default {
  'themeDetail.Allcomments': '全部评论',
  'themeDetail.Viewallcomments': '查看全部评论',
  'themeDetail.Addcomment': '添加评论...',
  'themeDetail.sendout': '发 送',
  'themeDetail.Sendingsucceeded': '发送成功',
}

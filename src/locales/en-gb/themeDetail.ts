export default {
  'themeDetail.Tradename': 'Goods name',
  'themeDetail.Allcomments': 'All comments',
  'themeDetail.Viewallcomments': 'View all comments',
  'themeDetail.Addcomment': 'Add a comment...',
  'themeDetail.sendout': 'send out',
  'themeDetail.Likecomments': 'Like comment',
  'themeDetail.Sendingsucceeded': 'Sending succeeded',
}

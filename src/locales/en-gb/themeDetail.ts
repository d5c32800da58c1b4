export default {
  'themeDetail.Allcomments': 'All comments',
  'themeDetail.Viewallcomments': 'View all comments',
  'themeDetail.Addcomment': 'Add a comment...',
  'themeDetail.sendout': 'send out',
  'themeDetail.Sendingsucceeded': 'Sending succeeded',
}

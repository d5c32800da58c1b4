export default {
  'homepage.Followed': 'Followed',
  'homepage.follow': 'follow',
  'homepage.Posting': 'Posting',
  'homepage.Beliked': 'Be liked',
  'homepage.Dynamics': 'TA Dynamics',
  'homepage.following': 'People are following ta',
  'homepage.youlike': 'Follow me if you like',
  'homepage.Cancellation': 'Cancellation of follow succeeded',
  'homepage.Focussuccess': 'Focus on success',
}

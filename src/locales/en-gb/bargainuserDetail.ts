export default {
  'bargainuserDetail.title': 'Bargain record details',
  'bargainuserDetail.cutDetail': 'Cuts',
  'bargainuserDetail.cutPrice': 'Amount cut',
  'bargainuserDetail.cutTime': 'Time',
}

export default {
  'bargainuserDetail.title': '砍价记录详情',
  'bargainuserDetail.cutDetail': '砍价明细',
  'bargainuserDetail.cutPrice': '砍价金额',
  'bargainuserDetail.cutTime': '砍价时间',
}

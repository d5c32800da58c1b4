export default {
  'grouponuser.record': 'Group buy records',
  'grouponuser.product': 'Goods ID',
  'grouponuser.ingroup': 'In a group',
  'grouponuser.completed': 'Completed',
  'grouponuser.expired': 'Expired',
  'grouponuser.grouponNum': '-person group',
  'grouponuser.colonel': 'Colonel',
  'grouponuser.groupPrice': 'Group price',
  'grouponuser.validTime': 'Valid',
}

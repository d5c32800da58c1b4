export default {
  'agency.title': '代理中心',
  'agency.accumulated': '累计收益',
}

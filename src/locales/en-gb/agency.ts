export default {
  'agency.title': 'Agent centre',
  'agency.accumulated': 'Total earnings',
}
